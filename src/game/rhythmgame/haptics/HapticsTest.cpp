#include <gtest/gtest.h>

#include "core/testing/Frames.h"
#include "engine/platform/ScriptedServices.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/haptics/HapticFeedback.h"
#include "game/rhythmgame/haptics/HapticFeedbackController.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"

namespace lumaro {

TEST(Haptics, GoodTimingIsFelt) {
  auto haptics = std::make_unique<ScriptedHaptics>();
  auto& felt = haptics->vibrations;
  PlatformServices::Current().haptics = std::move(haptics);
  Frames frames;
  frames.Run(10);
  auto settings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
  container.Bind<DeviceSettings>().FromInstance(settings);
  container.Bind<HapticFeedback>();
  container.Bind<HapticFeedbackController>();
  container.Initialize();
  auto* controller = container.Resolve<HapticFeedbackController>();
  auto tap = New<TapInteraction>(), star = New<TapInteraction>();
  auto hold = New<SwitchHoldInteraction>();
  star->SetIsStar(0);
  auto since = [&] {
    std::string text;
    for (auto [ms, strength] : std::exchange(felt, {})) text += Concat(ms, "/", strength, " ");
    return text;
  };

  controller->TapInteractionTapped(*tap, ScoreType::A, 0);
  controller->TapInteractionTapped(*tap, ScoreType::APLUS, 0);
  EXPECT_EQ(since(), "16/80 ") << "two in one frame are felt as one";
  frames.Run(1, 0.04f);
  controller->TapInteractionTapped(*tap, ScoreType::B, 0);
  EXPECT_EQ(since(), "");
  controller->HoldHapticBeatHit();
  controller->SwitchHoldInteractionUpdate(*hold, ScoreType::APLUS, 0);
  controller->SwitchHoldInteractionUpdate(*hold, ScoreType::A, 0);
  EXPECT_EQ(since(), "16/80 48/160 32/120 ") << "nearness has no rest between";
  controller->TapInteractionTapped(*star, ScoreType::Miss, 0);
  EXPECT_EQ(since(), "48/160 ") << "a star, however it was hit";

  settings->HapticFeedback.SetValue(false);
  controller->TapInteractionTapped(*star, ScoreType::APLUS, 0);
  EXPECT_EQ(since(), "");
  settings->HapticFeedback.SetValue(true);
  controller->TapInteractionTapped(*star, ScoreType::APLUS, 0);
  EXPECT_EQ(since(), "48/160 ");
}

}  // namespace lumaro
