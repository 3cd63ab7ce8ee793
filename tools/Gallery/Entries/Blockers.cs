/*
 * Offers the first five test levels as pages, each building a live board from its level. A page
 * loads the tile looks, places the picture of the board, and puts the level on the Blackboard
 * before it composes the board itself.
 */
using Brix;
using Brix.Kit;
using Brix.Match3;
using Engine;
using Boards;

namespace Gallery.Entries;

/// <summary>
/// Gem boards with the blockers, covers, streams and teleports that the game's own doesn't use. They can be played.
/// </summary>
public sealed class Blockers : IEntries
{
    private const int Seed = 1;

    public IEnumerable<IEntry> All => TestLevel.All.Take(5).Select(level => new Page(level));

    private sealed class Page(TestLevel level) : IEntry
    {
        public string Name => "blockers-" + level.Name;
        public (int Width, int Height) Size => (1080, 1920);

        public void Build(SceneObject canvas)
        {
            AllTilesLook.Make(Manager.Read((DictionaryObject)Assets.Instance!.LoadResource("Assets/Tiles.bytes")!))
                .Initialize();
            SceneObject picture = Parts.Layers().Size(1080).Pin(.5f, .5f);
            picture.Add<RawImage>();
            picture.Add<BoardPicture>();
            picture.Under(canvas);

            // Both generators start from the same fixed seed, so a page begins alike each time.
            // The level and the later drops draw from this one in turn: another draw in Make
            // changes which tiles fall.
            var random = new SeededRandom(Seed);
            FixedRandom.Seed(Seed);
            Blackboard.level = level.Make(random);
            Blackboard.ShuffleFailedBooster = "";
            // Field.Instance is looked up only once the hierarchy has started, not while the board
            // is being composed.
            SceneObject.Blueprint("Board", board => BoardLook.Compose(board, cells: 9.5f))
                .Get<Hierarchy>()!.onStarted.Add(() =>
                    Field.Instance!.DropTile = () => level.DropTiles[random.Next(0, level.DropTiles.Length)]);
        }
    }
}
