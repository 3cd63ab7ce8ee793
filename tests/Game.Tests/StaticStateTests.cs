using Brix;
using static Play.SteppedGame;

namespace Game.Tests;

public class StaticStateTests
{
    /// <summary>What outlasts a game, because no other goes by it.</summary>
    private static readonly string[] caches =
    [
        // read or registered once, for all games of a program
        "Brix.Data.Root", "Brix.CipherSettings.current",
        "Brix.JsonExtention.ParseFuncs", "Brix.Json+Serializer.SerializeFuncs", "Brix.Csv.SerializeMethods",
        "Brix.Bson.Serialized", "Brix.Bson.Deserialize",
        // worked out of a type or a text, and the same each time
        "Brix.DataOperation.expressions", "Brix.StringExtention.s_keys", "Brix.Server.BlackboardNet.HexTexts",
        "Brix.IdleGame.Interaction.names", "Engine.Component.Overridden", "Engine.ShaderValues.Ids",
        // tell earlier from later, or one from another, and so must never begin again
        "Brix.Match3.Timer.Steps", "Brix.Match3.Field.Gone", "Brix.Match3.Object.instanceCount",
        "Engine.Collider.lastId", "Engine.GlyphAtlas.Generation", "Engine.Texture.lastVersion",
        // drawn by lot for the next board
        "Brix.Match3.FixedRandom.seed",
    ];

    [Fact]
    public void A_reset_leaves_what_a_fresh_start_has()
    {
        using (GamePlay play = new(Who.Tester, fights: true))
        {
            Pass(600);
            foreach (Door door in Doors.All.Where(door => Doors.Refusal(door.Name) is null).ToArray())
            {
                door.OpenSample();
                Pass(10);
                Doors.ClosePopups();
                Doors.Close(door.Name);
                Pass(15);
            }
        }

        SortedDictionary<string, string> fresh = StaticState.Fresh(), left = StaticState.Read();
        Assert.Equal(fresh.Keys, left.Keys);
        string[] changed =
        [
            .. left.Where(field => field.Value != fresh[field.Key] && !caches.Contains(field.Key))
                .Select(field => $"{field.Key}: {fresh[field.Key]} became {field.Value}"),
        ];
        Assert.True(changed.Length == 0, string.Join("\n", changed));
    }
}
