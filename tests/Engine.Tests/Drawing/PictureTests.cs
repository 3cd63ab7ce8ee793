/*
 * Checks that Picture.Decode reads a small embedded JPEG with its top row first, and that it
 * refuses damaged data with a message that opens with the name passed in.
 */
namespace Engine.Tests.Drawing;

public sealed class PictureTests
{
    /// <summary>16 x 8 pixels, red above blue.</summary>
    private static readonly byte[] jpeg = Convert.FromBase64String("""
        /9j/4AAQSkZJRgABAQAAAQABAAD/2wBDAAMCAgMCAgMDAwMEAwMEBQgFBQQEBQoHBwYIDAoMDAsKCwsNDhIQDQ4RDgsLEBYQERMUFRUVDA8X
        GBYUGBIUFRT/2wBDAQMEBAUEBQkFBQkUDQsNFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBQUFBT/wAAR
        CAAIABADAREAAhEBAxEB/8QAFQABAQAAAAAAAAAAAAAAAAAAAAj/xAAYEAACAwAAAAAAAAAAAAAAAAAAF2Wk4v/EABYBAQEBAAAAAAAAAAAA
        AAAAAAAHCP/EABgRAAIDAAAAAAAAAAAAAAAAAAAYZaPj/9oADAMBAAIRAxEAPwCNmtF2MlwWSYo2NGsPFXZBrRdjIWSYo2DDxV2R/9k=
        """);

    [Fact]
    public void A_jpeg_is_read_from_the_top_and_a_broken_one_is_refused_by_its_name()
    {
        Picture picture = Picture.Decode(jpeg, "notice");
        Assert.Equal((16, 8), (picture.Width, picture.Height));
        // The first four bytes are the top left pixel, red and opaque, and the last four the
        // bottom right one, blue. JPEG is lossy, so channels are compared with a threshold instead
        // of exact values.
        Assert.Equal([true, false, false, true], picture.Pixels[..4].Select(channel => channel > 200));
        Assert.Equal([false, false, true, true], picture.Pixels[^4..].Select(channel => channel > 200));

        var fault = Assert.Throws<InvalidDataException>(() => Picture.Decode(jpeg.AsSpan(0, 100), "notice"));
        Assert.StartsWith("notice is no readable JPEG picture", fault.Message);
    }
}
