namespace Korvane.Game.Shop;

/// <summary>Sells one product.</summary>
public class ShopButton : Component
{
    public required ShopProductDataSO Product { get; init; }
    public required KitButton button;

    protected override void OnCreate() => button.Clicked += OnButtonClicked;
    protected override void Start() => RefreshUI();

    public void RefreshUI() => button.ShowPrice("", Product.FallbackPriceText, canPay: true);

    public void OnButtonClicked() => ShopManager.Instance?.TryPurchase(Product, new Vector3(button.Node.CanvasPosition, 0f));
}
