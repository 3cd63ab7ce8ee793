using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// A <see cref="SkillPlay"/> that picks the preset for a kind of field: its tabs, and their skills below.
    /// Set its chapter.
    /// </summary>
    public static SceneObject SidePresets(SkillPresetType type, float slotSize = 132)
    {
        SceneObject part = Column(Look.Space.Tight,
            PresetLine(out Toggle[] presets),
            SkillSlots(slotSize, out SkillActive[] slots).Aligned(.5f, .5f)).Named("SkillBar");
        SkillPlay bar = part.Choosing(presets, slots);
        bar.presetType = type;
        foreach (SkillActive slot in slots) slot.Object.Clickable(() => EditPreset(bar.SkillPreset));
        return part;
    }

    /// <summary>Who has no skill yet comes to where one is learnt.</summary>
    internal static void EditPreset(int preset)
    {
        Doors.ClosePopups();
        if (Doors.Open("Skills") && HeroSkills.OwnsAny) Doors.Get<SkillList>("Skills").OpenSkillEquip(preset);
    }

    /// <summary>A tab for each preset, named by its number from 0, and pale until it is open.</summary>
    internal static SceneObject PresetLine(out Toggle[] presets)
    {
        SceneObject[] tabs = [.. Enumerable.Range(0, HeroSkills.Presets).Select(PresetTab)];
        Toggle[] toggles = presets = [.. tabs.Select(tab => tab.Get<Toggle>()!)];
        SceneObject line = Line(Look.Space.Gap,
            // On the right there is room for a red dot.
            Line(0, Body("", Look.Color.TextSoft).Unbroken().Saying(Labels + "프리셋"))
                .Padded(new(0, 0, 28, 0)).Named("Caption"),
            Tabs(tabs).GrowX()).Named("Presets").Padded(new(Look.Space.Tight, 0, 0, 0));
        line.Add(new SkillCondition { presets = toggles });
        return line;
    }

    internal static SceneObject SkillSlots(float size, out SkillActive[] slots)
    {
        SceneObject[] parts = [.. Enumerable.Range(0, HeroSkills.Slots).Select(index => SkillSlot(index, size))];
        slots = [.. parts.Select(part => part.Get<SkillActive>()!)];
        return Line(Look.Space.Gap, parts).Named("Slots");
    }

    /// <summary>Makes a skill bar of the part that holds these tabs and slots.</summary>
    internal static SkillPlay Choosing(this SceneObject part, Toggle[] presets, SkillActive[] slots)
    {
        ToggleEvents events = part.Add<ToggleEvents>(e => e.toggles.AddRange(presets.Select(Entry)));
        SkillPlay bar = part.Add(new SkillPlay { slots = events, skills = slots });
        foreach ((int index, Toggle preset) in presets.Index())
        {
            preset.Changed.Bind(on =>
            {
                if (on) bar.OnSelectSlot(index);
            });
        }
        return bar;

        static ToggleEvents.ToggleEvent Entry(Toggle preset) => new(preset);
    }

    private static SceneObject PresetTab(int index)
    {
        SceneObject tab = Tab($"{index + 1}").Named($"{index}").Get(out ToggleInteractable toggle);
        CanvasGroup look = tab.Add<CanvasGroup>();
        toggle.onInteractable.Bind(open => look.Alpha = open ? 1 : .4f);
        return tab.Excusing(() => HeroSkills.OwnsAny ? "설명/프리셋_잠김" : "설명/스킬_없음");
    }

    private static SceneObject SkillSlot(int index, float size)
    {
        // A skill's tile leaves a margin in its picture.
        const float Tile = 128f / 116;
        SceneObject part = Layers(
            Icon("skill_empty", size * Tile).Pin(.5f, .5f).Get(out Image icon)).Named($"{index}").Size(size);
        SkillActive slot = part.Add(new SkillActive { icon = icon });
        return part.Requiring(HeroSkills.SlotConditions, open => slot.Lock = !open);
    }
}
