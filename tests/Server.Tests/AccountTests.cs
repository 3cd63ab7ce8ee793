namespace Brix.Host.Tests;

/// <summary>What is written of an account, and what a removal or a failure takes back.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_removed_account_lets_nobody_in_and_leaves_its_sign_in_free()
    {
        Device player = NewPlayer("달토끼야"), other = server.NewDevice(), newcomer = server.NewDevice();
        // He may sign in again with what is his already.
        for (int i = 0; i < 2; i++)
            Assert.Single(player.Ask("AccountTracking", new ListObject { "GoogleLogin", "g1", player.ID }));
        other.Login("g1", "GoogleLogin");
        other.Ask("Remove");
        Assert.Equal("삭제된 계정입니다.", Refused(() => player.Login()));
        newcomer.Login("g1", "GoogleLogin");
        Assert.NotEqual(player.ID, newcomer.ID);
        Assert.Equal("달토끼야", newcomer.Ask("Nickname", "달토끼야").Dictionary("User", true).String("Nickname", ""));
    }

    [Fact]
    public void A_sign_in_is_found_in_other_capitals_unless_somebody_has_it_just_so()
    {
        Device first = NewPlayer("달토끼야"), second = NewPlayer("까치까치");
        Assert.Single(first.Ask("AccountTracking", new ListObject { "GoogleLogin", "Alex", first.ID }));
        Assert.Equal(first.ID, SignIn("alex"));
        Assert.Empty(second.Ask("AccountTracking", new ListObject { "GoogleLogin", "alex", second.ID }));

        // Earlier versions have let both in.
        _ = server.World.Database.Save([new("INSERT INTO links VALUES ('GoogleLogin', 'alex', ?1)", second.ID)]);
        Assert.Equal([first.ID, second.ID], ((string[])["Alex", "alex"]).Select(SignIn));

        string SignIn(string name)
        {
            Device device = server.NewDevice();
            device.Login(name, "GoogleLogin");
            return device.ID;
        }
    }

    [Fact]
    public void A_name_that_was_given_up_is_free_again()
    {
        Device first = NewPlayer("달토끼야"), second = NewPlayer("까치까치");
        first.Ask("Nickname", "별토끼야");
        Assert.Single(second.Ask("Nickname", "달토끼야"));
        Assert.Empty(first.Ask("Nickname", "달토끼야"));
        foreach (string spelling in (string[])["Rabbit", "RABBIT"]) Assert.Single(first.Ask("Nickname", spelling));
    }

    [Fact]
    public void An_account_that_has_lost_all_passwords_opens_to_whoever_knows_it_on_his_own_server()
    {
        Device player = NewPlayer("달토끼야"), stranger = server.NewDevice();
        stranger.Claim(player.ID, "");
        Assert.Equal("계정의 암호가 맞지 않습니다.", Refused(() => stranger.Login()));
        _ = server.World.Database.Save([new("DELETE FROM passwords"), new("DELETE FROM links")]);
        string id = player.ID;
        Assert.Equal("계정의 암호가 맞지 않습니다.", Refused(() => player.Login()));
        server.World.IsPrivate = true;
        player.Login();
        Assert.Equal(id, player.ID);
        Assert.Equal("계정의 암호가 맞지 않습니다.", Refused(() => stranger.Login()));
        Device again = server.NewDevice(player.Machine);
        again.Login();
        Assert.Equal(id, again.ID);
    }

    [Fact]
    public void A_guest_whose_computer_has_a_new_id_is_found_by_it_on_his_own_server()
    {
        server.World.IsPrivate = true;
        Device player = NewPlayer("달토끼야"), renewed = server.NewDevice();
        renewed.Claim(player.ID, player.Password);
        renewed.Login();
        Device guest = server.NewDevice(renewed.Machine);
        guest.Login();
        Assert.Equal(player.ID, guest.ID);
    }

    [Fact]
    public void Time_away_waits_until_it_is_claimed_and_is_paid_once()
    {
        Device player = NewPlayer("달토끼야");
        player.Call("GamePause", true);
        player.Send();
        foreach ((long away, long owed, bool claims) in
            ((long, long, bool)[])[(5000, 5000, false), (300, 5300, true), (700, 700, true)])
        {
            server.Clock.Pass(away);
            player.Login();
            Assert.Equal(owed, player.UserDocument.Dictionary("오프라인", true).Long("시간"));
            // The game ends without a pause, as after a breakdown.
            player.Call("Battle");
            if (claims) player.Call("OfflineRewards");
            Assert.Equal("{}", Json.Serialize(player.Send()));
        }
    }

    [Fact]
    public void A_request_that_fails_halfway_leaves_nothing_in_memory()
    {
        Device player = NewPlayer("달토끼야");
        DictionaryObject user = server.World.Accounts.Find(player.ID)!.Documents.User;
        user["Temp"] = user;
        Assert.Equal("서버에서 요청을 처리하지 못했습니다.", Refused(() => player.Ask("Nickname", "별토끼야")));
        Assert.StartsWith("Nickname failed: ", Assert.Single(server.Log));
        Assert.Equal("[{},{}]", server.Differences(player, "after it"));
        Assert.Single(player.Ask("Nickname", "별토끼야"));
    }

    [Fact]
    public void A_place_in_the_ranking_outlives_the_server()
    {
        Device player = NewPlayer("달토끼야");
        player.Call("StartBattle", "00000000");
        server.Clock.Pass(60);
        player.Now += 60;
        player.Call("Gameclear");
        long place = player.Send().Dictionary("User", true).Long("랭킹");
        server.Restart();
        Assert.Equal(place, server.World.Rankings[Rankings.Stages].Position(player.ID));
    }

    /// <summary>Older than all that the server remembers one by one.</summary>
    [Fact]
    public void A_very_old_batch_never_runs_again()
    {
        Device player = NewPlayer("달토끼야");
        string first = "";
        for (int batch = 0; batch < 300; batch++)
        {
            server.Clock.Pass(1);
            player.Now++;
            player.Call("Battle");
            string packet = player.Pack();
            if (batch == 0) first = packet;
            player.Merge(player.Deliver(packet));
        }
        server.Restart();
        player.Deliver(first);
        Assert.Equal("[{},{}]", server.Differences(player, "after it"));
    }

    private Device NewPlayer(string nickname)
    {
        Device device = server.NewDevice();
        device.Login();
        device.Call("SelectCharacter", "A");
        device.Send();
        device.Ask("Nickname", nickname);
        return device;
    }

    private static string Refused(Action request) => Assert.Throws<InvalidOperationException>(request).Message;
}
