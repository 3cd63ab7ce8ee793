/*
 * Keeps the costume of a partner's model in step with the grade that his level gives. Once the
 * creature's data is initialized, OnLevel watches that level in the player's document, and
 * disabling ends the watch. Model and lastGrade last from one notice to the next, so a new level
 * within the same grade costs no dressing.
 */
using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>Sits on a partner's creature and dresses it anew whenever the player awakens that partner.</summary>
public sealed class ModelPartner : Component
{
    private CreatureBehaviour? creature;
    private string id = "";
    private int lastGrade = -1;

    public Model? Model { get => field.OrNull(); set; }

    private string[] LevelPath => ["User", "동료정보", id, "0"];

    /// <summary>
    /// Passes the same grade check as a notice does, so it changes nothing while lastGrade already
    /// matches.
    /// </summary>
    public void ForceUpdate() => OnLevel(Partner.PartnerLV(Object.Name));

    protected override void OnCreated() => creature = Object.Get<CreatureBehaviour>();

    protected override void OnEnabled() => creature?.AddEvent(CreatureTrigger.InitializedData, OnInitializedData);

    protected override void OnDisabled()
    {
        creature?.RemoveEvent(CreatureTrigger.InitializedData, OnInitializedData);
        lastGrade = -1;
        Model = null;
        StopWatching();
    }

    private void OnInitializedData(CreatureBehaviour partner)
    {
        StopWatching();
        // An opponent's partner bears the same name, but not the player's level.
        if (partner.Team.team == Team.Outside) return;
        id = Object.Name;
        DataUpdateEvent.Add(OnLevel, LevelPath);
        if (Model is null)
        {
            Model = partner.Controller.Model;
            // Grade 0 counts as worn from here on, so a level of that grade sets no costume.
            lastGrade = 0;
        }
    }

    private void StopWatching()
    {
        // LevelPath is built from id, so id may be cleared only after the removal.
        if (id.Length > 0) DataUpdateEvent.Remove(OnLevel, LevelPath);
        id = "";
    }

    private void OnLevel(object? value)
    {
        if (!Alive || (Model ??= Object.GetBelow<Model>()) is not { } model) return;
        int level = INumerics.ToInt(value, 0), grade = Partner.TotalLv2GradeLv(level).Grade;
        if (grade == lastGrade) return;
        lastGrade = grade;
        Partner.UpdateAwakeningCostume(model, Object.Name, level);
    }
}
