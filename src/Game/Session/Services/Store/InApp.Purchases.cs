using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class InApp
{
    private const string BusyKey = "인앱구입", Method = "InApp";

    private readonly Queue<StorePurchase> delivered = new();
    private bool isReporting, isBusy;

    /// <summary>Buys a row of the shop. Its goods come by mail; <see cref="onConfirmProduct"/> tells when.</summary>
    public void Purchase(string id)
    {
        ShowBusy();
        ApiGateway.Instance!.SendObject("InAppPurchase", id, webResult: answer =>
        {
            // The player is asked whether to try again, and the busy sign would lie over the question.
            if (!answer.IsSuccess) HideBusy();
            else Buy(PurchaseID(id));
        });
    }

    /// <summary>
    /// The store hands over what was paid for. It stays open there until the game server has booked it.
    /// </summary>
    public void OnPurchase(StorePurchase purchase)
    {
        delivered.Enqueue(purchase);
        if (isReporting) return;
        isReporting = true;
        Run(BeginReports());
    }

    public void OnPurchaseFailed(string product, string reason)
    {
        Log.Info($"The purchase of {product} came to nothing: {reason}", Object);
        HideBusy();
    }

    private void Buy(string product)
    {
        if (controller is null)
        {
            OnPurchaseFailed(product, "The store is closed.");
            return;
        }
        ShowBusy();
        controller.Buy(product);
    }

    /// <summary>
    /// What an earlier run left open is delivered right after the login, when the tables may still be on their way.
    /// </summary>
    private IEnumerator<Wait?> BeginReports()
    {
        while (Shop is null) yield return null;
        ReportNext();
    }

    /// <summary>One at a time: the server's answer names only the last one that it booked.</summary>
    private void ReportNext()
    {
        isReporting = false;
        while (!isReporting && delivered.TryDequeue(out StorePurchase? purchase))
        {
            if (RowOf(purchase.Product.Id) is { } row && ApiGateway.Instance is { Initialized: true } gateway)
            {
                isReporting = true;
                Report(gateway, row, purchase);
            }
            else
            {
                Log.Warn(
                    $"{purchase.Product.Id} is paid for, but can't be booked yet. "
                    + "The store delivers it again at the next start.",
                    Object);
                HideBusy();
            }
        }
    }

    /// <summary>The row that the player was buying, or else the first that sells the product.</summary>
    private string? RowOf(string product)
    {
        string pending = Player.User.String("결제", "")!;
        if (pending.Length > 0 && PurchaseID(pending) == product) return pending;
        foreach ((string id, object? row) in Shop ?? [])
            if (row is DictionaryObject sold && sold.String("결제", "") == product) return id;
        return null;
    }

    private void Report(ApiGateway gateway, string row, StorePurchase purchase)
    {
        StoreMetadata? details = GetMetadata(row);
        string report = Json.Serialize(new DictionaryObject
        {
            ["Store"] = PlatformServices.Store.Name,
            ["ID"] = row,
            ["PurchaseID"] = purchase.Product.Id,
            ["Receipt"] = purchase.Receipt,
            ["transactionID"] = purchase.Transaction,
            ["타이틀"] = details?.Title ?? "",
            ["설명"] = details?.Description ?? "",
        });
        gateway.SendQueue();
        try
        {
            gateway.SendJson(Method, report, webResult: OnAnswer);
        }
        catch (Hack)
        {
            // A row bought as often as it can be: it may be this very purchase that was booked before,
            // which only the server knows.
            gateway.SendUntried(Method, report, OnAnswer);
        }

        void OnAnswer(Web.Result answer)
        {
            HideBusy();
            if (!answer.IsSuccess || !Alive) return;
            if ((answer.data as DictionaryObject)?.Dictionary("Return", false)?.String(Method, "") == row)
            {
                controller?.Confirm(purchase);
                onConfirmProduct.Raise(row, purchase.Product);
            }
            ReportNext();
        }
    }

    private void ShowBusy()
    {
        if (!isBusy) LoadingIcon.Show(BusyKey, "");
        isBusy = true;
    }

    private void HideBusy()
    {
        if (isBusy) LoadingIcon.Hide(BusyKey);
        isBusy = false;
    }
}
