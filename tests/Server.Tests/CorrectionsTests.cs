/*
 * Merges the corrections between a device's document and the server's into the device's, and
 * expects both to be equal afterwards.
 */
namespace Brix.Host.Tests;

public class CorrectionsTests
{
    [Theory]
    [InlineData("""{"a":1,"b":{"x":1,"y":2},"c":3}""", """{"a":2,"b":{"y":2}}""")]
    [InlineData("""{"list":[1]}""", """{"list":[1,{"a":1}]}""")]
    // The merge drops the surplus of the device's list at its front.
    [InlineData("""{"list":[{"a":1,"b":2},{"b":3}]}""", """{"list":[{"a":1,"b":2}]}""")]
    public void A_device_that_takes_them_in_has_what_the_server_has(string device, string server)
    {
        DictionaryObject own = Parse(device);
        Corrections.Between(own, Parse(server)).UpdateInChildren(own);
        // The server's text is parsed anew, so objects that the merge may have taken over can't
        // distort the comparison.
        Assert.True(own.Compare(Parse(server)), Json.Serialize(own));
    }

    private static DictionaryObject Parse(string json) => (DictionaryObject)Json.ToJsonObject(json)!;
}
