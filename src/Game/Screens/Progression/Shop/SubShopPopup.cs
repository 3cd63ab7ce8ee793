using Engine;

namespace Brix.UI;

/// <summary>Marks a page below a tab of the shop. It does nothing itself.</summary>
public sealed class SubShopPopup : Component;
