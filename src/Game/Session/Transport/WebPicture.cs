using Engine;

namespace Brix;

/// <summary>Pictures from a server, read and unpacked on other threads.</summary>
public static class WebPicture
{
    private const int LargestSide = 4096;
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(15);

    /// <summary>Whatever goes wrong ends the task with an exception whose message tells it.</summary>
    public static async Task<Picture> Get(string address)
    {
        byte[] file = await HttpTransport.GetBytes(address, patience).ConfigureAwait(false);
        Picture picture = Picture.Decode(file, "The answer");
        return picture is { Width: <= LargestSide, Height: <= LargestSide }
            ? picture
            : throw new InvalidDataException($"It has {picture.Width} x {picture.Height} pixels.");
    }
}
