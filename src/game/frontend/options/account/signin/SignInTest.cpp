/*
 * Plays signing in and out through the account dialog on simulated devices, and checks which
 * account is open afterwards. Become({}) moves a test to a fresh device and returns the one it
 * leaves, so that the test can go back to it later. An account that has something to lose leads to
 * the conflict dialog, an untouched one is swapped without a question. Switching accounts or
 * moving a sign-in takes effect only with the restart that follows the result dialog, so the tests
 * tap Continue and wait for the game to come back before they compare ids.
 */
#include "engine/app/ScriptedServices.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/account/AccountOnlineGameForTests.h"
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "model/payment.model.h"

namespace lumaro {

namespace {

class SignInTest : public AccountTest {
 protected:
  // One started song is enough for the runner to stop treating the account as new. The next
  // sign-in that belongs to another account then has to ask.
  void HavePlayedASong() { Ask<logic::UserBeatmaps>().Cmd_SongStarted(); }
  std::string ReadResult() { return Read("AccountBindingsSignInResultDialog/Sheet/Content/Text"); }
  // Ends at whichever dialog the sign-in leads to, the result or the conflict. The test has to
  // answer it.
  void SignIn() {
    OpenAccountDialog();
    Tap("Buttons/Google", 4);
  }
};

TEST_F(SignInTest, OfTwoAccountsThePlayerKeepsTheOneThatTheyChoose) {
  const std::string phone = Clide();
  Tap("Options");
  Tap("Buttons/Settings", 2);
  Picture("settings");
  Tap("Rows/Account", 2);
  Tap("Buttons/Google", 4);
  Picture("signed-in");
  EXPECT_EQ(ReadResult(), "You’re signed in with Google.");
  Tap("Buttons/Continue", 2);
  EXPECT_EQ(Clide(), phone) << "nothing has to restart";
  EXPECT_EQ(Read("Buttons/Google"), "Sign out of Google");
  Picture("account-dialog");

  // Keeps the phone as it was left, signed in, for the return further down.
  const Device phoneState = Become({});
  const std::string tablet = Clide();
  EXPECT_NE(tablet, phone);
  HavePlayedASong();
  SignIn();
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>());
  EXPECT_EQ(Read("Content/Here"), "On this device · ID " + tablet);
  EXPECT_EQ(Read("Content/There"), "Linked to your sign-in · ID " + phone);
  Wait(3);
  Picture("conflict");
  // The sign-in is still marked as unfinished here, so the next start has to come up with the
  // tablet's own account and without the sign-in.
  Restart();  // as if the game had been killed before the player chose
  EXPECT_EQ(Clide(), tablet);
  EXPECT_FALSE(IsSignedIn());

  HavePlayedASong();
  SignIn();
  Tap("Keep/Button", 1);
  Picture("conflict-sure");
  // In the question that follows, A goes back to the two accounts and B confirms the choice.
  Tap("Buttons/A", 1);
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>()) << "the first button gives nothing up";
  Tap("Keep/Button", 1);
  Tap("Buttons/B", 3);
  server->Control("login?status=ERROR");  // the next login fails, but the player's choice must be kept
  Tap("Buttons/Continue", 1);
  ASSERT_TRUE(Until([&] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Tap("Buttons/A", 0);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_EQ(Clide(), tablet);
  EXPECT_TRUE(IsSignedIn());

  Become(phoneState);
  EXPECT_EQ(Clide(), phone) << "its sign-in has gone to the tablet, and its account stays";
  EXPECT_FALSE(IsSignedIn());
  HavePlayedASong();
  SignIn();
  // Leaving the conflict dialog with the back key counts as choosing neither account. The provider
  // is logged out again, and the result dialog still follows, hence the tap on Continue.
  PressBack();
  Tap("Buttons/Continue", 2);
  EXPECT_EQ(Clide(), phone) << "the back key gives nothing up";
  SignIn();
  // The sign-in has belonged to the tablet's account since the choice above, so switching opens
  // that account on the phone.
  Tap("Switch/Button", 1);
  Tap("Buttons/B", 3);
  Tap("Buttons/Continue", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), tablet);
  EXPECT_TRUE(IsSignedIn());
}

// The sign-in is first linked on the phone and then moved three times: to the tablet's account,
// back to the phone's and to the tablet's again. The first move succeeds, and the third has to be
// refused with a message instead of being reported as done.
TEST_F(SignInTest, ASignInThatMayNotMoveAgainTodayIsNotCalledDone) {
  SignIn();
  Tap("Buttons/Continue", 2);
  const Device phone = Become({});
  const auto keepThisOne = [&] {
    HavePlayedASong();
    SignIn();
    Tap("Keep/Button", 1);
    Tap("Buttons/B", 3);
    // The text speaks of the future because the move is only noted at this point and carried out
    // at the restart.
    EXPECT_EQ(ReadResult(), "The game restarts now. Then your sign-in with Google opens this account.");
    Picture("sign-in-moves");
    Tap("Buttons/Continue", 0);
    ComeHomeAgain();
  };
  keepThisOne();
  EXPECT_TRUE(IsSignedIn());
  const Device tablet = Become(phone);
  keepThisOne();
  Become(tablet);
  keepThisOne();
  Picture("sign-in-too-soon");
  EXPECT_FALSE(IsSignedIn());
  EXPECT_NE(Read("Content/Text").find("Sign in again tomorrow."), std::string::npos) << Read("Content/Text");
}

// An unfinished purchase has to keep its account from being dropped silently, and the gems must
// reach the buyer's account, not the one that the player switches to.
TEST_F(SignInTest, APurchaseThatIsNotThereYetWaitsForItsAccount) {
  SignIn();
  Tap("Buttons/Continue", 2);
  Become({});
  const std::string buyer = Clide();
  // With the receipt rejected, the purchase stays unfinished, which the rest of the test depends
  // on.
  server->Control("receipt?result=Rejected");
  Tap("Money/Gems", 2);
  // The check for an unfinished purchase is repeated for each button, so that only one pack is
  // bought even if several show the same price.
  for (const char* look : {"Pack/Buy", "Pack/BuyThis"})
    for (SceneObject* button : FindAll(look))
      if (Read(*button) == "$0.99" && !Ask<payments::PaymentSystem>().HasUnfinishedPurchase()) Tap(*button, 6);
  ASSERT_TRUE(Ask<payments::PaymentSystem>().HasUnfinishedPurchase());
  for (int dialogs = 0; dialogs < 3; ++dialogs) PressBack();

  SignIn();
  // No song was played on this device, so the question comes from the purchase.
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>()) << "the purchase would be lost";
  Tap("Switch/Button", 1);
  Picture("conflict-purchase");
  EXPECT_NE(Read("PopupScreen/Sheet/Content/Text").find("paid for something that hasn’t arrived"), std::string::npos);
  // Notes the buyer's token before the switch is confirmed, because confirming replaces it with
  // that of the other account. Become(device) needs it to return to the buyer.
  Device device = {.vorla = VorlaProvider::Vorla(), .firstVorla = VorlaProvider::FirstEverVorla()};
  Tap("Buttons/B", 3);
  Tap("Buttons/Continue", 0);
  ComeHomeAgain();
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 0) << "it is not for this account";
  EXPECT_FALSE(Ask<payments::PaymentSystem>().HasUnfinishedPurchase()) << "this account awaits nothing";
  Become(device);
  ASSERT_EQ(Clide(), buyer);
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 80);
}

// Three fresh accounts meet the same linked sign-in: one holds gems, one has a recorded purchase,
// and one is untouched. Only the last may be swapped without a question.
TEST_F(SignInTest, OnlyAnAccountWithNothingInItIsGivenUpWithoutAQuestion) {
  const std::string phone = Clide();
  SignIn();
  Tap("Buttons/Continue", 2);

  Become({});
  Ask<logic::UserCurrencies>().Set(Ask<logic::UserCurrencies>().HardCurrencyDefinition(), 80, nullptr);
  SignIn();
  EXPECT_TRUE(Shown<AccountBindingsConflictDialog>()) << "gems would be lost, although no song was played";

  Become({});
  auto& profile = Ask<logic::MyProfileTO>();
  // Adds the record of a purchase but no gems, so that the record alone has to bring up the
  // question.
  profile.recentIAPs.Add(New<payment::model::PurchasedProductTO>(profile.Root()));
  SignIn();
  EXPECT_TRUE(Shown<AccountBindingsConflictDialog>()) << "a purchase would be lost";

  Become({});
  SignIn();
  EXPECT_FALSE(Shown<AccountBindingsConflictDialog>());
  Picture("signed-in-elsewhere");
  // The player was not asked, so the result has to say which account opens. It is named by the
  // first eight characters of its id.
  EXPECT_EQ(ReadResult(), Concat("You’re signed in with Google. Now you play as ID ", phone.substr(0, 8), "."));
  Tap("Buttons/Continue", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), phone);
}

TEST_F(SignInTest, GivesUpIfTheServerStaysSilentAndLosesNothing) {
  const std::string token = VorlaProvider::Vorla();
  // Compared at the end, to show that neither the failed sign-in nor the successful one replaced
  // the session.
  const Ref<SessionContext> session = *SessionContext::Current;
  OpenAccountDialog();
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Tap("Buttons/Google", 0);
  ASSERT_TRUE(Until([] { return CanTap("Buttons/Continue"); }, 60));
  Wait(1);
  Picture("silent");
  EXPECT_EQ(ReadResult(), "You’re not signed in with Google.");
  Tap("Buttons/Continue", 2);
  // Now that the server is known to be away, the tap returns before any loading screen appears, so
  // the button can be tapped again at once.
  Tap("Buttons/Google", 2);
  EXPECT_TRUE(CanTap("Buttons/Google")) << "the game knows now that the server is away";
  EXPECT_EQ(VorlaProvider::Vorla(), token);

  server->Control("outage?how=Over");
  PatienceWithServer->reset();
  // A tap is ignored while the server cannot be asked, so the test waits for the connection before
  // it tries again.
  ASSERT_TRUE(Until([this] { return Ask<ConnectionNotice>().ServerAnswers(); }, 60));
  Tap("Buttons/Google", 4);
  EXPECT_EQ(ReadResult(), "You’re signed in with Google.");
  EXPECT_EQ(*SessionContext::Current, session);
}

TEST_F(SignInTest, ThePlayerSignsOutAndInWithAnotherIdentity) {
  const std::string mine = Clide();
  SignIn();
  Tap("Buttons/Continue", 2);
  Tap("Buttons/Google", 2);
  Picture("sign-out");
  // The back key and Cancel both answer false, and the sign-in must survive either.
  PressBack();
  EXPECT_TRUE(IsSignedIn());
  Tap("Buttons/Google", 2);
  Tap("Buttons/Cancel", 2);
  EXPECT_TRUE(IsSignedIn());
  EXPECT_EQ(Read("Buttons/Google"), "Sign out of Google");
  Tap("Buttons/Google", 2);
  Tap("Buttons/SignOut", 4);
  EXPECT_FALSE(IsSignedIn());
  EXPECT_EQ(Read("Buttons/Google"), "Sign in with Google");

  auto& google = *As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get());
  // From here the scripted Google sign-in reports that the player cancelled.
  google.account = {"Canceled", "", ""};
  Tap("Buttons/Google", 4);
  Picture("failed");
  EXPECT_EQ(ReadResult(), "You’re not signed in with Google.");
  Tap("Buttons/Continue", 2);

  // This identity has no account yet, while the open account is still linked to the earlier one.
  // The sign-in therefore takes over the open account, which needs a restart.
  google.account = {"Success", "ben", "proof"};
  Tap("Buttons/Google", 4);
  // A weak reference does not keep the old session alive, so it turns null once the restart has
  // let go of it.
  const Weak<SessionContext> session = *SessionContext::Current;
  PressBack();  // the back key continues, like the button
  ASSERT_TRUE(Until([&] { return !session && Shown<PlaySongScreen>(); }));
  Wait(3);
  EXPECT_EQ(Clide(), mine) << "ben takes the place of anna";
  EXPECT_TRUE(IsSignedIn());

  Ask<ScreenManager>().RequestDialog<AccountBindingsGKIDDeprecatedDialog>();
  Wait(2);
  Picture("deprecated");
  Tap("Buttons/Close", 2);
  EXPECT_FALSE(Shown<AccountBindingsGKIDDeprecatedDialog>());
}

}  // namespace

}  // namespace lumaro
