using Engine;

/// <summary>Makes a mask of one channel from how much a drawn picture covers, and hands it to a material.</summary>
public sealed class StencilValueExample : Component
{
    public RawImage rawImage { get; set; } = null!;
    public Material targetMaterial { get; set; } = null!;
    public RenderTarget? stencilRenderTexture { get; private set; }
    public Texture? rChannelTexture { get; private set; }

    protected override void OnStarted()
    {
        stencilRenderTexture = rawImage.Texture as RenderTarget;
        if (stencilRenderTexture?.Read() is not var (width, height, pixels)) return;
        rChannelTexture = new(width, height, TextureFormat.Single, [.. pixels.Where((_, i) => i % 4 == 3)], "mask");
        targetMaterial.Set("_MaskTex", rChannelTexture);
    }

    protected override void OnDestroyed() => rChannelTexture?.Dispose();
}
