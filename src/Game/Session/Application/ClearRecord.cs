using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// What happened on a stage from its beginning: the time it took by both clocks, whether it stood still, and who fell.
/// </summary>
internal sealed class ClearRecord
{
    private const string ServerTime = "서버시간", GameTime = "게임시간", Stopped = "정지됨", Monsters = "몬스터", End = "End";

    private readonly DictionaryObject packet = [];

    // PERF: counted apart, for a number in the packet would be boxed in every frame.
    private double played;
    private bool onStage;

    /// <summary>Begins anew. Only stages are recorded: on any other field it stays empty.</summary>
    public void Begin(bool isStage)
    {
        packet.Clear();
        played = 0;
        onStage = isStage;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, Count);
        if (!isStage) return;
        packet[ServerTime] = BlackboardNet.Epoch;
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Count);
    }

    public void Stop()
    {
        // PERF: asked in every frame of a pause.
        if (!packet.Bool(Stopped)) packet[Stopped] = true;
    }

    /// <param name="name">The monster's object: its key in the table, and a number behind the last "_".</param>
    /// <param name="data">Its name in the catalogue, for one whose object is called otherwise.</param>
    public void AddMonster(string name, string data, long level)
    {
        if (!onStage) return;
        int number = name.LastIndexOf('_');
        if (number >= 0) name = BlackboardQ5.Monsters.ContainsKey(name[..number]) ? name[..number] : data;
        ListObject fallen = packet.List(Monsters, true);
        fallen.Add(name);
        fallen.Add(level);
    }

    /// <summary>Ends the record, once.</summary>
    public string Finish()
    {
        if (played != 0) packet[GameTime] = played;
        if (!packet.Bool(End))
        {
            packet[End] = true;
            packet[ServerTime] = BlackboardNet.Epoch - packet.Long(ServerTime);
        }
        return Json.Serialize(packet);
    }

    private void Count(float seconds)
    {
        float scale = Clock.TimeScale;
        if (scale == 0) Stop();
        else played += seconds / (double)scale;
    }
}
