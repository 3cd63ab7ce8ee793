/*
 * Turns a property text into a delayed shot. The constructor splits the text into trigger, start
 * and the projectile's own text, and picks the projectile type by number. Every object of the tile
 * gets OnEvent as a listener; a matching event schedules Shoot on the timer, which calls Fire on
 * the one projectile that all objects of the tile share. While Fire runs, the static swapFrom and
 * swapTo hold the combination's keys for CheckTransmute.
 */
using System.Globalization;

namespace Brix.Match3;

public sealed partial class Tile
{
    /// <summary>Lets something fly when an object of the tile raises an event, perhaps after a while.</summary>
    public sealed partial class PropertyProjectile : PropertyData, IPropertyInitialized
    {
        /// <summary>What flies.</summary>
        public interface IProjectile
        {
            void Fire(Object obj, Projectile.InitFlag flag);
        }

        /// <summary>
        /// Indexed by the kind number in the text, so the order is part of the data format: 0 is
        /// Straight, 4 is TargetCycle.
        /// </summary>
        private static readonly Func<string, IProjectile>[] MakeProjectile =
        [
            static text => new Straight(text), static text => new StraightTriple(text), static text => new Target(text),
            static text => new Rainbow(text), static text => new TargetCycle(text),
        ];

        // The boosters of the combination whose shot is being fired.
        private static string swapFrom = "", swapTo = "";

        private readonly int kind;

        /// <summary>The event that fires the shot.</summary>
        public readonly Object.Event eve;

        public readonly bool breeding;

        /// <summary>Seconds from the event to the shot.</summary>
        public readonly float startTime;

        public readonly int startFrame;
        public readonly IProjectile projectile;

        public PropertyProjectile(string data)
        {
            // An empty text reads as "1,0:0,0:", which gives event 1, no breeding, no delay, kind
            // 0 and an empty projectile text. Whatever follows a third colon is dropped.
            if ((data.Length == 0 ? "1,0:0,0:" : data).Split(':') is not [var trigger, var start, var text, ..]
                || start.Split(',') is not [var time, var number, ..])
                throw new FormatException(
                    $"Match3: \"{data}\" is no projectile. "
                    + "It needs an event, a time and a kind, and what that asks for.");
            string[] on = trigger.Split(',');
            eve = (Object.Event)Read(on[0]);
            breeding = on.Length > 1 && on[1] == "1";
            startTime = ReadFloat(time);
            startFrame = Frames(startTime);
            kind = Read(number);
            // The cast turns a negative kind into a huge number, so one comparison rejects both
            // ends.
            if ((uint)kind >= (uint)MakeProjectile.Length)
                throw new FormatException($"Match3: there is no projectile of kind {kind}.");
            projectile = MakeProjectile[kind](text);
        }

        public void OnInitializedObject(Object obj) => obj.AddEvent(OnEvent);

        private void OnEvent(Object.Event e)
        {
            if (e != eve || Blackboard.Current is not { } obj) return;
            int id = obj.InstanceID;
            // The keys are taken at the event, because the blackboard may hold another combination
            // once the delay is over.
            string from = Blackboard.CombineFrom?.TileKey ?? "";
            string to = Blackboard.CombineTo?.TileKey ?? "";
            Timer.Current!.Invoke(Shoot, startFrame);

            void Shoot()
            {
                // An object that went away during the delay fires nothing.
                if (!obj.Lives(id)) return;
                Blackboard.Previous = obj;
                swapFrom = from;
                swapTo = to;
                projectile.Fire(obj, breeding ? Projectile.InitFlag.Breeding : Projectile.InitFlag.None);
                swapFrom = "";
                swapTo = "";
                Blackboard.Previous = null;
            }
        }

        /// <summary>The other booster of the combination being fired, which the shot takes along.</summary>
        private static string CheckTransmute(Colors.Match own) =>
            Blackboard.OtherBooster(Blackboard.BoosterDictionary.GetValueOrDefault(own)?.Key ?? "", swapFrom, swapTo);

        /// <summary>Starts a projectile and shows it to the object's view.</summary>
        private static void Launch(ProjectileType type, Object obj, DictionaryObject data, Projectile.InitFlag flag)
        {
            // Initialized before the view hears of it, so the event carries a projectile that has
            // its data.
            Projectile projectile = ProjectilePool.Pool[type].New();
            projectile.Initialize(data, flag);
            obj.UpdateEvent(Object.Event.Projectile, projectile);
        }

        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture,
                $"{(int)eve},{(breeding ? 1 : 0)}:{startTime},{kind}:{projectile}");
    }
}
