/*
 * Checks how the account's user and password are kept on the device, and what becomes of them when
 * the key that locks them is missing or withheld. The first tests set Account directly and use
 * Account.Reset to make it read again from Preferences. The later ones go through Login and the
 * gateway, and compare the server's data of two accounts or the user ID before and after a loss.
 */
using Brix;
using Engine;

namespace Game.Tests.Session;

public class AccountTests : SessionTest
{
    [Fact]
    public void The_account_is_kept_until_it_is_deleted_and_its_password_never_as_it_is()
    {
        Assert.Equal("", Account.User);
        Account.User = "A";
        Account.Pass = "비밀번호";
        // Empty values are ignored, so neither of these clears what was set above.
        Account.User = "";
        Account.Pass = "";
        Assert.Equal(("A", "비밀번호"), (Account.User, Account.Pass));
        // A user once set stays in use until Reset: "B" is stored here, yet "A" is still read;
        // after Reset the stored "B" is read.
        Account.User = "B";
        Assert.Equal("A", Account.User);

        Account.Reset();
        Assert.Equal(("B", "비밀번호"), (Account.User, Account.Pass));
        Assert.DoesNotContain("비밀번호", Preferences.Text("Pass", ""));

        Account.DeleteUserID();
        Account.Reset();
        Assert.Equal(("", ""), (Account.User, Account.Pass));
    }

    [Fact]
    public void A_password_of_an_earlier_version_is_locked_when_it_is_read()
    {
        // Puts the plain text in the store directly, past the setter of Account.Pass; reading it
        // must then replace it with a locked one.
        Preferences.Set("Pass", "old");
        Assert.Equal("old", Account.Pass);
        Assert.True(SecretBox.IsLocked(Preferences.Text("Pass", "")));
        File.Delete(PlayerFolder.File("key"));
        // Without Reset the password already read could still be returned, and the missing key
        // would go unnoticed.
        Account.Reset();
        Assert.Equal("", Account.Pass);
        Assert.Equal(["A secret of this device can't be opened: its key is locked away or has changed."], TakeLog());
    }

    [Fact]
    public void No_key_is_made_over_one_that_is_withheld()
    {
        Account.Pass = "비밀번호";
        IKeyStore open = DeviceServices.Keys;
        DeviceServices.Keys = new LockedRing();
        Assert.Equal("", Account.Pass);
        // Nothing can be locked while the key is withheld, so this value is dropped and the first
        // password must still open afterwards.
        Account.Pass = "another";
        DeviceServices.Keys = open;
        Assert.Equal("비밀번호", Account.Pass);
        Assert.Single(TakeLog());
    }

    /// <summary>What was done before the player changed to another account still belongs to the first.</summary>
    [Fact]
    public void Each_account_keeps_what_it_did()
    {
        Login();
        DictionaryObject first = Stored;
        Transport.Expect(SteppedTransport.Lost);
        Gateway.SendObject("Battle");
        Gateway.EnqueueObject("Battle");
        Frame(2);
        Web.Logout();
        Account.DeleteUserID();
        Login("google-1");
        Assert.NotSame(first, Stored);
        Gateway.SendObject("Battle");
        // Confirmed only after the second login, so calls left over from the first account are
        // settled while another one is logged in.
        DialogWindow.Instance!.OnConfirm();
        Frame(10);
        // Two Battle calls were made for the first account and one for the second, which leaves
        // them at 1 and 0.
        Assert.Equal((1, 0, 0), (Wave(first), Wave(Stored), Wave(User)));

        static long Wave(DictionaryObject user) => user.Dictionary("플레이", true).Long("단계");
    }

    [Fact]
    public void A_device_that_lost_its_key_or_a_server_its_accounts_still_logs_in()
    {
        Login();
        string first = Account.User;
        File.Delete(PlayerFolder.File("key"));
        Account.Reset();
        Login();
        Assert.Equal(first, Account.User);
        Assert.Single(TakeLog());

        // A user ID the server doesn't know: the login must still end at the first account, with
        // no dialog open.
        Preferences.Set("UserID", "gone");
        Account.Reset();
        Login();
        Gateway.SendObject("Battle");
        Frame(2);
        Assert.False(DialogWindow.Instance!.Object.Active);
        Assert.Equal(first, Account.User);
    }

    private sealed class LockedRing : IKeyStore
    {
        public byte[]? Read(out bool withheld)
        {
            withheld = true;
            return null;
        }

        /// <summary>
        /// Throws so that an attempt to store a new key over the withheld one can't pass as a
        /// success.
        /// </summary>
        public bool Write(byte[] key) => throw new InvalidOperationException("The key in the ring would be lost.");
    }
}
