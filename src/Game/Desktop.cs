using System.Runtime.InteropServices;
using Engine;
using Engine.Backend;

namespace Brix;

/// <summary>
/// The game as a guest on a desktop: its window bears its icon and its name, and a signal closes it as its button does.
/// </summary>
internal sealed class Desktop : IDisposable
{
    public const string Name = "꿈등 원정대 (Lantern Parade)";

    private const int Width = 720, Height = 1280, ShortestSide = 540;
    private const string Icon = "look/title/app_icon";

    /// <summary>Windows ends the program as soon as it has heard a signal, and waits no longer than five.</summary>
    private const int SecondsToEnd = 4;

    private readonly ManualResetEventSlim ended = new();
    private readonly PosixSignalRegistration[] signals;

    public Desktop()
    {
        Window.KeepReadable(ShortestSide);
        if (Options.Place is { } place) Window.Restore(place);
        Window.Placed += Options.KeepWindow;
        // Only now: without a window nothing would follow them.
        signals = [Close(PosixSignal.SIGTERM), Close(PosixSignal.SIGINT), Close(PosixSignal.SIGHUP)];
    }

    public Window Window { get; } = new(Name, Width, Height);

    /// <summary>Call it once the start-up list is through.</summary>
    public void Dress()
    {
        if (Content.Catalogue.Has(Icon)) Window.SetIcon(Picture.Decode(Content.Catalogue.ReadBytes(Icon), Icon));
        Setup.Instance!.onChangeLanaguage += ShowName;
        ShowName();
    }

    public void Dispose()
    {
        ended.Set();
        Window.Dispose();
        foreach (PosixSignalRegistration signal in signals) signal.Dispose();
    }

    private PosixSignalRegistration Close(PosixSignal signal)
    {
        SceneLoop loop = SceneLoop.Current;
        return PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            loop.Post(loop.AskToEnd);
            if (OperatingSystem.IsWindows()) ended.Wait(TimeSpan.FromSeconds(SecondsToEnd));
        });
    }

    private void ShowName() =>
        Window.Title = DeviceServices.ProgramName = Data.String("LocalString/제목", Name);
}
