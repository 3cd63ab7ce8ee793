/*
 * Follows a purchase from the store's question through the server's booking to its closing in the
 * store. A paid purchase is kept in purchases.json until the server has booked it, so a lost reply
 * or a restart can deliver it again without giving the goods twice. The tests watch three places:
 * the confirmed list on the client, the letters on the server and the file on disk. Most log in
 * first and then open the store, since booking needs a session.
 */
using Brix;
using Engine;
using Game.Tests.Session;
using static Play.Panels;
using static Play.SteppedTransport;

namespace Game.Tests.Services;

public class InAppTests : SessionTest
{
    private readonly List<string> confirmed = [];

    private static string Purchases => Path.Combine(PlayerFolder.Root, "purchases.json");

    /// <summary>
    /// The listener is added before Initialize because opening the store can already deliver
    /// purchases left in the file. The assets and the user's data are in place before the services
    /// are composed, and five frames let the replies arrive.
    /// </summary>
    private InApp Open()
    {
        Data.Root.Dictionary("User", true)["용돈"] = new DictionaryObject { ["남음"] = 10000L };
        new Assets { local = ["Assets"] }.Initialize();
        PlatformServices.ComposeSession();
        InApp store = InApp.Instance!;
        store.onConfirmProduct.Add((row, product) => confirmed.Add($"{row} {product.Id}"));
        store.Initialize();
        Frame(5);
        return store;
    }

    /// <summary>
    /// Counts bookings where they are made: the keys of letters in the server's own letterbox that
    /// carry the title of one of the two products. Other letters are ignored, and a repeated
    /// booking would show up as a second key.
    /// </summary>
    private string[] Letters => [.. Server.World.Accounts.Find(Account.User)!.Documents.Letterbox
        .Where(l => l.Value is DictionaryObject letter && letter.String("타이틀", "") is "보석 5,500" or "첫걸음 꾸러미")
        .Select(l => l.Key)];

    [Fact]
    public void What_is_paid_for_is_booked_by_the_server_and_then_closed_in_the_store()
    {
        Login();
        InApp store = Open();
        store.Purchase("gem_5500");
        Frame(5);
        // Still busy while the question is open; the flag must fall only after the answer has been
        // dealt with.
        Assert.True(IsBusy);
        Answer("구매");

        Assert.Equal(["gem_5500 gem_5500"], confirmed);
        Assert.Single(Letters);
        Assert.Equal("[]", File.ReadAllText(Purchases));
        Assert.False(IsBusy);
        Assert.Null(Panel);
    }

    [Theory]
    [InlineData("취소")]
    [InlineData("실패하기")]
    [InlineData("X")]
    public void Without_a_payment_nothing_happens(string answer)
    {
        Login();
        Open().Purchase("gem_5500");
        Frame(5);
        Answer(answer);
        Assert.Empty(confirmed);
        Assert.Empty(Letters);
        Assert.False(IsBusy);
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void A_purchase_that_the_server_does_not_book_stays_open()
    {
        Login();
        // Written before Open, so the store finds a purchase that was paid for but not closed and
        // delivers it by itself.
        SafeFile.Write(Purchases, """[{"Product":"gem_5500","Transaction":"t1"}]"""u8);
        // The reply can be decrypted but holds an empty object, so nothing in it says that the
        // purchase was booked.
        Transport.Expect(_ =>
            Task.FromResult(Brix.Server.Packets.Answer(Json.Serialize("{}".AESEncrypt(Web.DecryptionKey.ToAesKey())))));
        Open();
        Assert.Equal(["Methods"], Transport.Methods);
        Assert.Empty(confirmed);
        Assert.Contains("t1", File.ReadAllText(Purchases));
    }

    [Fact]
    public void What_can_not_be_kept_on_disk_is_not_sold_and_can_be_bought_later()
    {
        Login();
        InApp store = Open();
        // A directory in the file's place makes writing fail. Once it is deleted, the same product
        // must sell normally, which shows that the failed attempt left nothing blocked.
        Directory.CreateDirectory(Purchases);
        Buy();
        Assert.Empty(confirmed);
        Assert.Single(TakeLog());
        Directory.Delete(Purchases);
        Buy();
        Assert.Single(confirmed);

        void Buy()
        {
            // The hand comes from the price, wherever that is.
            Input.Feed(new(InputKind.PointerMove));
            Frame();
            store.Purchase("gem_5500");
            Frame(5);
            Answer("구매");
            Assert.False(IsBusy);
        }
    }

    [Fact]
    public void A_purchase_without_a_connection_leaves_the_question_free()
    {
        Login();
        InApp store = Open();
        // Only the first request is lost. Confirming the dialog sends it again, and the payment
        // question appears within the next 40 frames.
        Transport.Expect(Lost);
        store.Purchase("gem_5500");
        Frame(5);
        Assert.Equal((false, null), (IsBusy, Panel));
        DialogWindow.Instance!.OnConfirm();
        Frame(40);
        Answer("구매");
        Assert.Single(confirmed);
    }

    [Fact]
    public void A_purchase_that_needs_approval_keeps_nobody_waiting()
    {
        Login();
        Open().Purchase("gem_5500");
        Frame(5);
        Answer("승인 기다리기");
        Assert.False(IsBusy);
        Assert.Empty(confirmed);
        // 660 frames are about eleven seconds of game time, enough for the approval to come in and
        // the purchase to be booked without another answer.
        Frame(60 * 11);
        Assert.Equal(["gem_5500 gem_5500"], confirmed);
        TakeLog();
    }

    [Theory]
    [InlineData("gem_5500")]
    [InlineData("special_start")] // can be bought once: the device alone would refuse to book it again
    public void A_crash_between_booking_and_closing_gives_the_goods_once(string product)
    {
        Login();
        InApp store = Open();
        store.Purchase(product);
        Frame(5);
        // The server handles the request but its reply doesn't arrive: the letter exists, while
        // the client has confirmed nothing.
        Transport.Expect(Unanswered);
        Answer("구매");
        Assert.Single(Letters);
        Assert.Empty(confirmed);
        Assert.False(IsBusy);

        // Destroying the store and resetting the services plays the crash; purchases.json and the
        // server's letter outlive it. The second Open delivers the purchase again, and the letter
        // count must stay at one.
        store.Object.DestroyNow();
        PlatformServices.Reset();
        WebServer.Instance!.TryLastTime();
        Frame(5);
        Assert.Empty(confirmed);
        Open();
        Assert.Equal([$"{product} {product}"], confirmed);
        Assert.Single(Letters);
        Assert.Equal("[]", File.ReadAllText(Purchases));
        TakeLog();
    }

    [Fact]
    public void What_no_row_sells_stays_open_and_two_deliveries_are_booked_one_after_the_other()
    {
        Login();
        File.WriteAllText(Purchases, """[{"Product":"gone","Transaction":"t1"},{"Product":"gem_5500","Transaction":"t2"},{"Product":"special_start","Transaction":"t3"}]""");
        Open();
        Assert.Equal(["gem_5500 gem_5500", "special_start special_start"], confirmed);
        Assert.Equal("""[{"Product":"gone","Transaction":"t1"}]""", File.ReadAllText(Purchases));
        // The product without a row is logged and stays in the file, but it must not hold up the
        // two behind it, which are booked in file order.
        Assert.Equal(
            ["gone is paid for, but can't be booked yet. The store delivers it again at the next start."], TakeLog());
    }

    [Fact]
    public void The_store_opens_once_its_service_is_ready_and_tells_everybody_once()
    {
        var provider = new SlowStore();
        PlatformServices.Store = provider;
        InApp store = new SceneObject("Store").Add<InApp>(s => s.table = DataReference.Parse("Shop"));
        List<string> heard = [];
        InApp.BindInitialize(isOpen => heard.Add($"first {isOpen}"));
        store.Initialize();
        Frame(2);
        Assert.Equal(0, provider.Opened);
        provider.Started!();
        Assert.Equal(1, provider.Opened);

        store.OnInitializeFailed("no network");
        // A failure tells "first" False. "second" is bound afterwards and hears nothing until the
        // store opens, while "third" is bound to an open store and is called at once. "first"
        // isn't called again on success.
        Assert.Equal(["first False"], heard);
        InApp.BindInitialize(isOpen => heard.Add($"second {isOpen}"));
        store.OnInitialized();
        InApp.BindInitialize(isOpen => heard.Add($"third {isOpen}"));
        Assert.Equal(["first False", "second True", "third True"], heard);

        // The store's empty first field becomes "Unknown" and its title "Gems" gives way to the
        // game's own, while description, currency and price are the store's.
        Assert.Equal(new("Unknown", "보석 1,000", "bright", "KRW", 1100), store.GetMetadata("gem_1000"));
        // Find returns null for this ID, so the price must come from somewhere other than the
        // store.
        Assert.Equal("11,000", store.GetMetadata("pack_moon")!.PriceText);
        TakeLog();
    }

    /// <summary>
    /// Keeps the started callback instead of calling it, so the test decides when the service is
    /// ready, and counts how often the store is opened.
    /// </summary>
    private sealed class SlowStore : IStore
    {
        public Action? Started { get; private set; }
        public int Opened { get; private set; }
        public string Name => "Slow";
        public void Start(Action started) => Started = started;
        public void Initialize(IReadOnlyList<string> products, IStoreListener listener) => Opened++;
        public StoreProduct? Find(string id) =>
            id == "gem_1000" ? new(id, new("", "Gems", "bright", "KRW", 1100)) : null;
        public void Buy(string id) { }
        public void Confirm(StorePurchase purchase) { }
    }
}
