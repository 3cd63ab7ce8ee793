using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

/// <summary>
/// One catalogued creature. Its row and formulas are looked up when they are needed, for the tables are replaced
/// with every change of language.
/// </summary>
public sealed class CreatureComponent(FSM fsm, DataReference row, AssetReference asset, DataReference formulas)
{
    public FSM fsm { get; } = fsm;
    public AssetReference asset { get; } = asset;

    public DictionaryObject table => row.Value as DictionaryObject ?? throw Missing(row);

    public DataOperations operations =>
        new(null!, null!, (formulas.Value as ListObject ?? throw Missing(formulas)).ConvertArray<DataOperation>());

    private static InvalidOperationException Missing(DataReference path) =>
        new($"The tables hold nothing at \"{path}\". Load them before creatures are made.");
}
