/*
 * Uses the QA overlay as a tester does. Offline, it opens the tabs at home and during a song, and
 * checks that the overlay stays single, folds and closes. Online, it checks that a cheat outlives
 * a restart, and that a strict server's refusal ends the session and shows its reason. The
 * fixtures differ in their base game and server options and share the helpers of QAOverlayTestOf.
 */
#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/devtools/qa/song/CurrentSong.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/OnlineGameForTests.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

class QAOverlay : public QAOverlayTest {
 protected:
  static std::vector<engine::Toggle*> Tabs() {
    return FindAll("Page/Tabs").at(0)->GetComponentsInChildren<engine::Toggle>();
  }
  void OpenEachTab(std::string_view where) {
    for (engine::Toggle* tab : Tabs()) {
      Tap(*tab->Owner(), 0.5f);
      EXPECT_TRUE(tab->IsOn());
      EXPECT_NE(Read("Panels/View/Rows"), "") << tab->Name();
      Picture(Concat("qa-", where, "-", tab->Name()));
    }
  }
  // Relies on FindAll passing over the inactive tabs of a folded overlay.
  static bool IsUnfolded() { return !FindAll("Page/Tabs").empty(); }
};

TEST_F(QAOverlay, EachTabOpensAtHomeAndInASong) {
  PressEntry("QA/Overlay", 0);
  // The dialog loads on demand, so the test waits until it exists, and then for one frame at 60 a
  // second.
  ASSERT_TRUE(Until([] { return !FindComponents<QAOverlayDialog>().empty(); }));
  Wait(1 / 60.0f);
  EXPECT_NE(Read(Panel()), "") << "it has a frame to open in";
  PressEntry("QA/Overlay");
  ASSERT_EQ(FindComponents<QAOverlayDialog>().size(), 1u) << "a second press opens no second one";
  const Ref<SessionContext> session = *SessionContext::Current;
  OpenEachTab("home");

  Tap("Handle");
  EXPECT_FALSE(IsUnfolded());
  Picture("qa-folded");
  Tap("Page/Play");
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  PressEntry("QA/Overlay", 0.2f);
  EXPECT_TRUE(IsUnfolded());
  OpenEachTab("song");
  Tap("Page/Tabs/Money");
  Tap("+10");
  // Exactly 10 holds because the profile had no soft currency before, and opening the tabs gave
  // none.
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualSoftCurrencyAmount(), 10);
  EXPECT_EQ(*SessionContext::Current, session) << "an incident would have ended it";

  PressBack();
  // The search includes inactive objects, because a dialog that is merely hidden would otherwise
  // pass as closed.
  EXPECT_TRUE(FindComponents<QAOverlayDialog>(/*includeInactive=*/true).empty());
}

// Online, the server stores the profile. A command that has not reached the server is lost in a restart.
using QAOverlayOnline = QAOverlayTestOf<OnlineGameTest>;

TEST_F(QAOverlayOnline, ACheatIsStillInForceAfterARestart) {
  OpenTab("Money");
  Choose(0, "gems");
  Tap("+1000");
  OpenTab("Info");
  TapAndRestart("Restart the session");
  // TapAndRestart returns after the old session is gone, so this amount comes from the new one.
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 1000);
}

// A server without --developer refuses cheats.
class QAOverlayAtStrictServer : public QAOverlayOnline {
  std::string ServerOptions() const override { return Concat("--date ", kDate); }
};

TEST_F(QAOverlayAtStrictServer, ATesterReadsWhyACheatIsRefused) {
  OpenTab("Money");
  Tap("+100");
  ASSERT_TRUE(Until([] { return !SessionContext::Exists(); })) << "the server refuses it with the next batch";
  Wait(3);
  // The labels that are found are joined, so the test doesn't depend on which screen shows the
  // refusal.
  std::string texts;
  for (Label* label : FindComponents<Label>()) texts += label->Text() + "\n";
  Picture("qa-refused");
  EXPECT_NE(texts.find("Cheating not allowed"), std::string::npos) << texts;
}

}  // namespace

}  // namespace lumaro
