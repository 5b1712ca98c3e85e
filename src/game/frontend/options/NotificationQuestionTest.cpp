#include "game/config/Config.h"
#include "game/frontend/options/PushNotificationPermissionDialog.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/assets.h"
#include "model/config/flags.h"

namespace lumaro {

namespace {

using NotificationQuestion = BoxesTest;

TEST_F(NotificationQuestion, TheQuestionAboutNotificationsShowsTheBoxThatCountsDown) {
  auto ask = [this] {
    Ask<EngineFactory>().InstantiateUIDialog<PushNotificationPermissionDialog>(
        Config::AssetConfig().GetAssetById("options/Notifications"),
        {&Ask<EngineFactory>(), [](PushNotificationPermissionDialog* dialog) { dialog->Enter(); }});
    Wait(1);
  };
  auto& handling = Ask<AskPushNotificationHandling>();
  const DateTime never = handling.GetPromptedTime();
  ask();
  EXPECT_EQ(Read("Content/Time"), "(not there)");
  Tap("Buttons/Close");
  EXPECT_GT(handling.GetPromptedTime(), never);
  const DateTime closed = handling.GetPromptedTime();
  ask();
  PressBack();
  EXPECT_GT(handling.GetPromptedTime(), closed) << "the back key closes it like the button";
  EXPECT_EQ(handling.GetPromptedCount(), 0) << "the device was not asked";

  Content().FeatureFlags->AutoQueueEnabled_id = Content().FeatureFlags->TrackSkinsEnabled_id;
  PutIntoSlot(0, "song");
  PutIntoSlot(1, "cards");
  Restart();
  ask();
  Picture("notifications");
  EXPECT_EQ(Read("Content/Name"), "Card box") << "the last of the queue";
  EXPECT_NE(Read("Content/Time"), "(not there)");
  Tap("Buttons/Allow");
  EXPECT_EQ(Ask<AskPushNotificationHandling>().GetPromptedCount(), 1);
}

}  // namespace

}  // namespace lumaro
