#include "engine/app/ScriptedServices.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/account/AccountOnlineGameForTests.h"
#include "game/frontend/options/account/deletion/AccountPendingDeletionErrorComponent.h"
#include "game/frontend/options/account/deletion/RequestAccountDeletionDialog.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/ui/popups/PopupScreen.h"

namespace lumaro {

namespace {

using Deletion = AccountTest;

TEST_F(Deletion, ADeletionCanBeRevokedUntilItIsDue) {
  const std::string mine = Clide(), token = VorlaProvider::Vorla();
  const auto askForDeletion = [&] {
    Tap("Options");
    Tap("Buttons/Support", 2);
    Tap("Page/Delete", 2);
    Picture("delete");
    Tap("Buttons/Delete", 2);
    Tap("Buttons/B", 1);
    ASSERT_TRUE(Until([&] { return !FindComponents<AccountPendingDeletionErrorComponent>().empty(); }));
    Wait(2);
  };
  askForDeletion();
  Picture("pending");
  PressBack();
  PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  Tap("Question/Contact");
  const auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_TRUE(opened[0].starts_with("mailto:")) << opened[0];
  EXPECT_NE(opened[0].find("subject=My%20account%20" + mine + "&body="), std::string::npos) << opened[0];
  Tap("Question/Revoke");
  Picture("revoke");
  Tap("Confirmation/Cancel");
  Tap("Question/Revoke");
  Tap("Confirmation/Confirm", 1);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  EXPECT_EQ(Clide(), mine);
  EXPECT_EQ(VorlaProvider::Vorla(), token);

  askForDeletion();
  server->Control(Concat("clock?minutes=", 15 * 24 * 60));
  Tap("Question/Revoke");
  Tap("Confirmation/Confirm", 1);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_NE(Clide(), mine) << "it is gone";
  EXPECT_NE(VorlaProvider::Vorla(), token);
  EXPECT_EQ(VorlaProvider::FirstEverVorla(), VorlaProvider::Vorla()) << "nothing leads back to it";
  Wait(2);
  Picture("gone");
  EXPECT_EQ(Read("Content/Title"), "Your account is gone");
  Tap("Buttons/A", 1);
  Restart();
  EXPECT_EQ(Read("Content/Title"), "(not there)") << "told once";
}

TEST_F(Deletion, IsNeitherReportedNorDeniedWithoutAnAnswer) {
  const Ref<SessionContext> session = *SessionContext::Current;
  Tap("Options");
  Tap("Buttons/Support", 2);
  Tap("Page/Delete", 2);
  Tap("Buttons/Delete", 2);
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Tap("Buttons/B", 1);
  const auto isTold = [&] {
    const auto popup = Shown<PopupScreen>();
    return popup &&
           Read(*popup->Owner()).find("you’ll learn whether your account will be deleted") != std::string::npos;
  };
  ASSERT_TRUE(Until(isTold, 60));
  Picture("delete-failed");
  EXPECT_EQ(*SessionContext::Current, session) << "a restart would lose what was won meanwhile";
}

TEST_F(Deletion, NothingHappensUntilThePlayerIsSure) {
  const std::pair<const char*, std::function<void()>> waysOut[] = {
      {"the back key", [&] { PressBack(); }},
      {"the bright button", [&] { Tap("Buttons/Close"); }},
      {"the back key at the second question",
       [&] {
         Tap("Buttons/Delete", 2);
         PressBack();
         PressBack();
       }},
      {"the bright button of the second question", [&] {
         Tap("Buttons/Delete", 2);
         Picture("delete-sure");
         Tap("Buttons/A");
       }}};
  Tap("Options");
  Tap("Buttons/Support", 2);
  for (const auto& [way, leave] : waysOut) {
    SCOPED_TRACE(way);
    Tap("Page/Delete", 2);
    ASSERT_TRUE(Shown<RequestAccountDeletionDialog>());
    leave();
    Wait(2);
    EXPECT_FALSE(Shown<RequestAccountDeletionDialog>());
    EXPECT_FALSE(Shown<PopupScreen>());
  }
  Restart();
  EXPECT_TRUE(FindComponents<AccountPendingDeletionErrorComponent>().empty());
}

}  // namespace

}  // namespace lumaro
