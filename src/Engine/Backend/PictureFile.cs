/*
 * Converts between picture files and pixels stored as red, green, blue, alpha with colours
 * multiplied by alpha. Decode tells JPEG by its first two bytes and treats anything else as PNG;
 * both ways end in a Picture or an InvalidDataException. Going out, AsSurface undoes the
 * multiplication on a copy and lends it as an SDL surface, which SavePng writes to a file.
 */
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>PNG or JPEG bytes to pixels, and pixels to PNG. Needs neither a window nor a display.</summary>
internal static unsafe class PictureFile
{
    public static Picture Decode(ReadOnlySpan<byte> file, string name) =>
        file is [0xFF, 0xD8, ..] ? DecodeJpeg(file, name) : DecodePng(file, name);

    private static Picture DecodeJpeg(ReadOnlySpan<byte> jpeg, string name)
    {
        try
        {
            // JPEG has no transparency, so alpha comes out as 255 and the colours need no
            // multiplying.
            var read = StbImageSharp.ImageResult.FromMemory([.. jpeg], StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            return new(read.Width, read.Height, read.Data);
        }
        catch (InvalidOperationException fault)
        {
            throw new InvalidDataException($"{name} is no readable JPEG picture: {fault.Message}");
        }
    }

    private static Picture DecodePng(ReadOnlySpan<byte> png, string name)
    {
        SDL_Surface* read = null, rgba = null;
        try
        {
            fixed (byte* bytes = png)
                read = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)bytes, (nuint)png.Length), true);
            // The conversion is skipped when loading failed, so the one null check below covers
            // both steps.
            if (read != null) rgba = SDL_ConvertSurface(read, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888);
            if (rgba == null) throw new InvalidDataException($"{name} is no readable PNG picture: {SDL_GetError()}");
            int row = rgba->w * 4;
            var pixels = new byte[row * rgba->h];
            // Copied row by row, because a surface's rows may be padded: pitch can exceed the
            // width times 4.
            for (int y = 0; y < rgba->h; y++)
                new ReadOnlySpan<byte>((byte*)rgba->pixels + y * rgba->pitch, row).CopyTo(pixels.AsSpan(y * row));
            Premultiply(pixels);
            return new(rgba->w, rgba->h, pixels);
        }
        finally
        {
            SDL_DestroySurface(read);
            SDL_DestroySurface(rgba);
        }
    }

    public static void SavePng(Picture picture, string path)
    {
        if (!AsSurface(picture, surface => SDL_SavePNG((SDL_Surface*)surface, path)))
            throw new IOException($"{path} can't be written: {SDL_GetError()}");
    }

    /// <summary>Lends the picture as the window library wants it, and gives back whether its use succeeded.</summary>
    public static bool AsSurface(Picture picture, Func<nint, bool> use)
    {
        // A copy, so that the caller's picture keeps its premultiplied colours.
        byte[] pixels = [.. picture.Pixels];
        Unmultiply(pixels);
        fixed (byte* p = pixels)
        {
            // The surface only borrows the pinned bytes, so use must not keep it beyond its call.
            SDL_Surface* surface = SDL_CreateSurfaceFrom(
                picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)p, picture.Width * 4);
            bool used = use((nint)surface);
            SDL_DestroySurface(surface);
            return used;
        }
    }

    private static void Premultiply(Span<byte> pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int a = pixels[i + 3];
            if (a == 255) continue;
            // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255, so 100.
            for (int c = i; c < i + 3; c++) pixels[c] = (byte)((pixels[c] * a + 127) / 255);
        }
    }

    private static void Unmultiply(Span<byte> pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int a = pixels[i + 3];
            // Alpha 0 would divide by zero and 255 changes nothing.
            if (a is 0 or 255) continue;
            // 100 at alpha 128 gives 25564 / 128, so 199 and not the 200 it may have been:
            // rounding loses a little. A colour above its alpha would exceed 255 and is capped.
            for (int c = i; c < i + 3; c++) pixels[c] = (byte)Math.Min(255, (pixels[c] * 255 + a / 2) / a);
        }
    }
}
