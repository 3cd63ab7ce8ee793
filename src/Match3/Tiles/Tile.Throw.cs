namespace Brix.Match3;

public sealed partial class Tile
{
    /// <summary>
    /// What the view of a producer needs to show a throw: frames before the flight, frames of the flight, and the
    /// object.
    /// </summary>
    public readonly record struct Production(int delay, int frame, Object obj);

    /// <summary>
    /// One product on its way from a far producer to its cell. It holds the cell from the start and comes to life when
    /// it lands.
    /// </summary>
    private sealed class Throw(PropertyProduction property, Field board, Object producer)
    {
        private Object product = null!;
        private Object? displaced;
        private int productID, displacedID;
        private Fsm.ISwap hold = null!;

        public void Start()
        {
            Cell? chosen = property.ChooseCell(board, producer);
            if ((chosen ?? Field.GetSafeCell(producer.TilePosition)) is not { } cell) return;
            if (((SpawnTile)property).Select is not { } tile) return;
            int flight = property.FlightFrames(cell.TilePosition - producer.TilePosition);
            product = board.SpawnTile(tile, null, cell.FieldPosition);
            productID = product.InstanceID;
            hold = product.Fsm.Transition(Fsm.State.Swap) as Fsm.ISwap ?? Hold(product);

            displaced = chosen is null ? producer : cell.TopObject;
            if (displaced is not null)
            {
                displacedID = displaced.InstanceID;
                cell.OutObject(displaced);
                displaced.Fsm.lockState = true;
            }
            cell.PushObject(product);
            producer.UpdateEvent(Object.Event.ProductionFar, new Production(property.frame, flight, product));
            product.UpdateEvent(Object.Event.Hide);
            product.Fsm.lockState = true;
            Timer.Current!.Invoke(Land, property.frame + flight);
        }

        /// <summary>
        /// Holds a product that can't be swapped, so that it doesn't count as resting while it flies.
        /// </summary>
        private static Fsm.ISwap Hold(Object product)
        {
            var hold = new Fsm.ISwap();
            hold.Initialize(Fsm.State.Swap, product).Lead(Fsm.State.Stay, product.Fsm.states[(int)Fsm.State.Stay]);
            product.Fsm.Transition(hold);
            return hold;
        }

        /// <summary>What stood there goes, however many hits it has left; then the product begins.</summary>
        private void Land()
        {
            if (product.Lives(productID)) product.UpdateEvent(Object.Event.Show);
            if (displaced is null || !displaced.Lives(displacedID))
            {
                Activate(product);
                return;
            }
            displaced.UpdateEvent(Object.Event.Destroy);
            displaced.onReleased += Activate;
            displaced.ReleaseOnDestroyFrame();
        }

        private void Activate(Object cause)
        {
            if (!product.Lives(productID)) return;
            product.Fsm.lockState = false;
            hold.Transition(Fsm.State.Stay);
            if (Field.GetSafeCell(product.TilePosition) is { } cell && cell.TopObject == product) cell.TryFall(true);
        }
    }
}
