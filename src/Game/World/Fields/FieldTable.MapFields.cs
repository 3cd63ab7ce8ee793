using Brix.Server;

namespace Brix;

public static partial class FieldTable
{
    /// <summary>The chapter of one kind of field that was asked for last, with its file.</summary>
    public sealed class MapFields
    {
        public MapFields(BlackboardNet.Map map, int chapter)
        {
            this.map = GetMapTable(map);
            Open(chapter);
        }

        public DictionaryObject map { get; }
        public int chapterIndex { get; private set; }
        public DictionaryObject chapter { get; private set; } = null!;
        public DictionaryObject? fieldTable { get; private set; }
        public string? fieldFile { get; private set; }

        /// <summary>The file that stands for a name on the player's server.</summary>
        public static string GetFieldFile(string name)
        {
            DictionaryObject servers = Data.Root.Dictionary("Manager", false)?.Dictionary("서버테이블", false)
                ?? throw new KeyNotFoundException("The table \"Manager/서버테이블\" is missing: load the tables first.");
            return servers.Dictionary(Player.User.String("서버", "A")!, true).String(name, name)!;
        }

        /// <summary>The row that the file lists, or one between its two neighbours there.</summary>
        public DictionaryObject GetField(string fieldID)
        {
            Open(BlackboardNet.ChapterIndex(fieldID));
            if (CachedField(fieldID) is { } cached) return cached;

            DictionaryObject row = fieldTable?.Dictionary(fieldID, false) ?? Interpolate(fieldID);
            UpdateFieldOption(row, chapter.Dictionary(Settings, false));
            row["배경"] = chapter.String("배경", null);
            row["이름"] = chapter.String("이름", null);
            AddCachedFields(fieldID, row);
            return row;
        }

        /// <summary>Completes and caches every row of the file that isn't cached yet.</summary>
        public void UpdateFields()
        {
            foreach ((string id, object? value) in fieldTable ?? [])
            {
                if (value is not DictionaryObject row || CachedField(id) is not null) continue;
                DictionaryObject own = Chapter(map, BlackboardNet.ChapterIndex(id));
                UpdateFieldOption(row, own.Dictionary(Settings, false));
                row["배경"] = own.String("배경", "");
                row["이름"] = own.String("이름", "");
                row["비용"] = own.TryGetValue("비용", out object? cost) ? cost : null;
                AddCachedFields(id, row);
            }
        }

        private void Open(int index)
        {
            chapter = Chapter(map, index);
            chapterIndex = index;
            string file = GetFieldFile(chapter.String("FieldFile", "")!);
            if (file == fieldFile) return;
            fieldTable = LoadFieldTable(file);
            fieldFile = file;
            UpdateFields();
        }

        private DictionaryObject Interpolate(string fieldID)
        {
            DictionaryObject row = BlackboardNet.LerpBetweenFields(fieldTable, fieldID) ?? throw NoField(fieldID);
            row.Remove("비용");
            return row;
        }
    }
}
