namespace Brix.IdleGame;

public static partial class Timer
{
    /// <summary>Owns at most one callback of the clock's first phase.</summary>
    public struct Updator
    {
        private Action? update;

        public readonly bool IsActive => update is not null;

        /// <summary>Takes the place of the callback that runs already.</summary>
        public void Start(Action update)
        {
            Stop();
            this.update = update;
            OnProjectileUpdate += update;
        }

        public void Stop()
        {
            if (update is not null) OnProjectileUpdate -= update;
            update = null;
        }
    }
}
