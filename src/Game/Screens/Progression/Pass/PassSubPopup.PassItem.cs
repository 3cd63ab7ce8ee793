using Engine;

namespace Brix;

public sealed partial class PassSubPopup
{
    /// <summary>The cell of one reward. A press claims it if it can be claimed, and does nothing otherwise.</summary>
    public sealed class PassItem
    {
        private readonly SceneObject? ready;

        public PassItem(SceneObject cell, ListReader reward, int key)
        {
            Obj = cell;
            Btn = cell.Get<ButtonInteractable>()!;
            Item = cell.GetBelow<ItemFixed>(inactive: true)!;
            LockObj = cell.Find("Lock");
            BlockObj = cell.Find("block")!;
            CheckObj = cell.Find("Check")!;
            ready = cell.Find("Ready");
            Item.ShowGoods(reward.String(0, "")!, reward[1]);
            SetData(key, isGetReward: false, islockActive: false, isActive: false);
            Btn.Interactable = true;
            Btn.Clicked.Bind(() =>
            {
                if (PassName == DayPass.Key) OnDayPassClick();
                else OnClick();
            });
        }

        public SceneObject Obj { get; }
        public ButtonInteractable Btn { get; }
        public ItemFixed Item { get; }
        public SceneObject? LockObj { get; }
        public SceneObject BlockObj { get; }
        public SceneObject CheckObj { get; }
        public bool IsGolden { get; init; }

        /// <summary>The row's index, and its label.</summary>
        public int Key { get; private set; }
        public string DataKey { get; init; } = "";

        public string PassName { get; init; } = "";
        public string ProductID { get; init; } = "";

        /// <summary>Whether it can be claimed now.</summary>
        public bool isReward
        {
            get;
            private set
            {
                field = value;
                ready?.Active = value;
            }
        }

        private string Track => IsGolden ? Golden : General;

        /// <param name="isGetReward">It has been claimed.</param>
        /// <param name="islockActive">Its lock is open.</param>
        /// <param name="isActive">Its row is reached.</param>
        public void SetData(int index, bool isGetReward, bool islockActive, bool isActive)
        {
            Key = index;
            CheckObj.Active = isGetReward;
            BlockObj.Active = !isActive;
            LockObj?.Active = !islockActive;
            isReward = isActive && !isGetReward;
        }

        public void OnClick() => Claim("SetPassReward", [PassName, Key, Track, DataKey, ProductID]);

        public void OnDayPassClick() => Claim("SetDayPassReward", [Key, Track]);

        private void Claim(string rule, ListObject request)
        {
            if (!isReward) return;
            isReward = false;
            CheckObj.Active = true;
            if (!Press.Send(rule, request))
            {
                isReward = true;
                CheckObj.Active = false;
            }
        }
    }
}
