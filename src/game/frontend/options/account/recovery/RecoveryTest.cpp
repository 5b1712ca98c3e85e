/*
 * Plays account recovery from end to end: the game opens a sign-in page, the test fetches that
 * address as a browser would, and the redirect brings the answer back to the game. A scripted
 * opener records the opened addresses, from which the tests take the state and the redirect
 * address. One test finds an account and switches to it, one goes through answers that fail, and
 * one has a server that does not reply.
 */
#include "core/logging/LogRing.h"
#include "engine/app/ScriptedServices.h"
#include "engine/app/WebRequest.h"
#include "game/frontend/options/account/AccountOnlineGameForTests.h"
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/web/VqxWebViewDialog.h"
#include "game/ui/web/WebAddress.h"

namespace lumaro {

namespace {

class Recovery : public AccountTest {
 protected:
  void SetUp() override {
    AccountTest::SetUp();
    PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  }
  // Needs a page that has been opened, because back() on an empty list is undefined.
  static std::string LastPage() {
    return As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened.back();
  }
  // Returns the page that the player reads at the end.
  std::string Browse(const std::string& url, const std::string& language = "en") {
    const Ref<WebRequest> page = WebRequest::Send(url, {.headers = {{"Accept-Language", language}}});
    EXPECT_TRUE(Until([&] { return page->Done(); }));
    EXPECT_EQ(page->status, 200) << url;
    // The game gets time to notice the redirect and close the view before the caller looks at the
    // screen.
    Wait(2);
    return {page->body.begin(), page->body.end()};
  }
};

TEST_F(Recovery, TheBrowserBringsAnAccountToANewDevice) {
  const std::string mine = Clide();
  // The server links the first account to the sign-in "ilka". The device then becomes another
  // player, so that recovery has an account to find.
  server->Control(Concat("link?gkid=ilka&clide=", mine));
  Become({});
  ASSERT_NE(Clide(), mine);
  OpenAccountDialog();
  // The two taps share a path but meet different screens: the first opens the recovery dialog, the
  // second its web view.
  Tap("Buttons/Recover", 2);
  Picture("recovery");
  Tap("Buttons/Recover", 3);
  Picture("web-view");
  const std::string page = LastPage();
  std::string forged = page;
  // "state=" has six characters, so + 6 is where the value begins. Its first four digits become
  // 0000 and the rest stays, which makes a well-formed state that does not match.
  forged.replace(forged.find("state=") + 6, 4, "0000");
  const std::string english = Browse(forged + "&name=ilka");
  EXPECT_NE(english.find("You can close this page"), english.npos) << english;
  EXPECT_TRUE(Shown<VqxWebViewDialog>()) << "a redirect that the game has not asked for changes nothing";

  // The forged redirect has left the view open, so the true address still works. The language
  // "de-AT" has to find the German text although it names a region.
  const std::string german = Browse(page + "&name=ilka", "de-AT");
  EXPECT_NE(german.find("Du kannst diese Seite schließen"), german.npos) << german;
  EXPECT_FALSE(Shown<VqxWebViewDialog>());
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>());
  EXPECT_EQ(Read("Content/There"), "Your older account · ID " + mine);
  Wait(2);
  Picture("recovered");
  // Kept for comparison: choosing to keep the account must leave the stored token as it is.
  const std::string token = VorlaProvider::Vorla();
  Tap("Keep/Button", 2);
  EXPECT_FALSE(Shown<AccountBindingsConflictDialog>()) << "nothing is given up, so there is no second question";
  EXPECT_EQ(VorlaProvider::Vorla(), token);

  Tap("Buttons/Recover", 3);
  // Each opening makes a new state, so the address has to be read again; the earlier page would be
  // refused.
  Browse(LastPage() + "&name=ilka");
  // Switching gives up the current account, so a second question follows. Its button B confirms
  // and leads to the restart.
  Tap("Switch/Button", 1);
  Tap("Buttons/B", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), mine);

  // The device now plays with the recovered account. A third recovery finds the same id and shows
  // a message instead of a choice.
  OpenAccountDialog();
  Tap("Buttons/Recover", 2);
  Tap("Buttons/Recover", 3);
  Browse(LastPage() + "&name=ilka");
  EXPECT_EQ(Read("PopupScreen/Sheet/Content/Text"), "Your account was found. It’s the one you’re playing with.");

  // This is the state of the first page, whose forged redirect has put a warning in the log.
  // Neither it nor the tokens of both accounts, the account's id or a code may appear in any line.
  const std::string state = page.substr(page.find("state=") + 6, 36);
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(10000))
    for (const std::string& secret : {token, VorlaProvider::Vorla(), mine, state, std::string("code=")})
      EXPECT_EQ(line.message.find(secret), std::string::npos) << line.message;
}

TEST_F(Recovery, AFailureIsExplainedAndKeepsTheAccount) {
  const std::string mine = Clide(), token = VorlaProvider::Vorla();
  OpenAccountDialog();
  Tap("Buttons/Recover", 2);
  const struct {
    const char* answer;
    bool isExplained;
    const char* why;
  } cases[] = {{"error=access_denied", false, "the player has said no on the page"},
               {"code=", true, "the page has no code"},
               {"code=1234", true, "the server does not know the code"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.why);
    Tap("Buttons/Recover", 3);
    const std::string state = QueryParameter(LastPage(), "state");
    // Calls the redirect address directly with the right state, so that each answer passes the
    // state check and reaches the code under test.
    Browse(Concat(QueryParameter(LastPage(), "redirect_uri"), "?state=", state, "&", c.answer));
    EXPECT_FALSE(Shown<VqxWebViewDialog>());
    EXPECT_EQ(Shown<PopupScreen>() != nullptr, c.isExplained);
    // Without a popup there is nothing to read or to close before the next round.
    if (!c.isExplained) continue;
    Picture("recovery-failed");
    EXPECT_EQ(Read("PopupScreen/Sheet/Content/Text"), "No account was found for this sign-in. You can try again.");
    Tap("Buttons/A");
  }
  // Leaving the page with the back key is no answer at all, and must not change the account
  // either.
  Tap("Buttons/Recover", 3);
  PressBack();
  EXPECT_FALSE(Shown<VqxWebViewDialog>());
  Tap("Buttons/Close", 2);
  EXPECT_EQ(Clide(), mine);
  EXPECT_EQ(VorlaProvider::Vorla(), token);
}

TEST_F(Recovery, GivesUpIfTheServerStaysSilent) {
  OpenAccountDialog();
  Tap("Buttons/Recover", 2);
  Tap("Buttons/Recover", 3);
  // The outage begins after the page has opened, because StartRecovery opens none when the server
  // cannot be asked.
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  const std::string state = QueryParameter(LastPage(), "state");
  Browse(Concat(QueryParameter(LastPage(), "redirect_uri"), "?state=", state, "&code=1234"));
  // HandleResponse holds the lock while it waits for the server, so an unlocked screen shows that
  // it has given up.
  ASSERT_TRUE(Until([this] { return !Ask<InteractionLocker>().Locked(); }, 60));
  Wait(1);
  Picture("recovery-silent");
  EXPECT_FALSE(Shown<PopupScreen>()) << "there may be an account";
  EXPECT_TRUE(Read("Toast").starts_with("No connection")) << Read("Toast");
}

}  // namespace

}  // namespace lumaro
