#include "core/collections/ListQueries.h"
#include "engine/app/Application.h"
#include "engine/app/ScriptedServices.h"
#include "engine/ui/InputField.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/robot/GameForTests.h"
#include "game/services/analytics/testing/RecordedEvents.h"

namespace lumaro {

namespace {

using ProfileNaming = GameTest;

TEST_F(ProfileNaming, TheFirstNameGetsItsNumberAndCanBeCopied) {
  PlatformServices::Current().clipboard = std::make_unique<ScriptedClipboard>();
  const Ref<RecordedEvents> recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  Tap("Player/Avatar");
  Tap("ChooseName");
  InputField& field = *FindAll("Content/Name").at(0)->GetComponent<InputField>();
  field.SetText("I");
  Tap("Buttons/Continue");
  Picture("name");
  EXPECT_TRUE(Shown<CreateProfileScreen>()) << "too short";
  field.SetText("Ilka");
  Tap("Buttons/Continue", 2);
  Tap("Small/Copy");
  Picture("copied");
  EXPECT_EQ(Application::CopyBuffer(), "Ilka#123");
  EXPECT_EQ(recorded->Told("tutorial.progress", {"tutorial_phase_id"}), "45");
  EXPECT_EQ(recorded->Told("social.copy_tag", {"copy_source"}), "profile");
}

}  // namespace

}  // namespace lumaro
