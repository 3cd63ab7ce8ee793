/*
 * Keeps the free clones of one template in a queue and makes a new one only when the queue is
 * empty. Dequeue places a view, initializes it and ties its return to its release, so callers
 * release the view and never hand it back themselves. A missing origin is accepted until the first
 * clone is needed, and throws then.
 */
using System.Numerics;
using Engine;

namespace MapDesign;

public partial class Object
{
    /// <summary>The clones of one template. The one released first is handed out first.</summary>
    public sealed class Pool
    {
        private readonly Queue<ViewObject> pool = new();
        private readonly SceneObject root;
        private readonly ViewObject? origin;

        /// <param name="root">Where free views wait.</param>
        public Pool(SceneObject root, int count, ViewObject? origin)
        {
            this.root = root;
            this.origin = origin;
            Reserve(count);
        }

        /// <summary>How many views are free.</summary>
        public int Count => pool.Count;

        /// <summary>Makes views ahead of their use, until so many are free.</summary>
        public void Reserve(int count)
        {
            while (pool.Count < count)
            {
                ViewObject view = Create(root);
                view.Object.Active = false;
                pool.Enqueue(view);
            }
        }

        public ViewObject Create(SceneObject? parent)
        {
            if (origin is null)
                throw new InvalidOperationException(
                    "A template can't be pooled without a MapDesign.Object on its root.");
            SceneObject made = origin.Object.Clone(parent);
            made.Active = true;
            return made.Get<ViewObject>()!;
        }

        public ViewObject Dequeue(SceneObject? parent, Vector3 localPosition, int id)
        {
            ViewObject view = pool.TryDequeue(out ViewObject? free) ? free : Create(parent);
            view.Object.SetParent(parent, keepWorld: false);
            view.Transform.LocalPosition = localPosition;
            // Set before Initialize, whose listeners may already read the id and the place.
            view.id = id;
            view.Initialize();
            // A listener may have released the view during Initialize. Its release event is then
            // over and would not bring it back, so it is queued directly.
            if (view.Object.Active) view.onReleased.Add(() => Enqueue(view));
            else Enqueue(view);
            return view;
        }

        private void Enqueue(ViewObject view)
        {
            pool.Enqueue(view);
            // While a scene is torn down the root may be gone before its views.
            if (root.Alive) view.Object.SetParent(root, keepWorld: false);
        }
    }
}
