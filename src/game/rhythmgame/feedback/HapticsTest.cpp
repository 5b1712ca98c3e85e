#include <gtest/gtest.h>

#include "core/testing/Frames.h"
#include "engine/app/ScriptedServices.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/rhythmgame/feedback/HapticFeedbackController.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "model/config/scoring.h"

namespace lumaro {

struct Swipe : Interaction {
  Swipe() { info.InteractionType = GameInteractionType::Flick; }
};

TEST(Haptics, GoodTimingIsFelt) {
  auto haptics = std::make_unique<ScriptedHaptics>();
  auto& felt = haptics->vibrations;
  PlatformServices::Current().haptics = std::move(haptics);
  Frames frames;
  frames.Run(10);
  auto settings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
  container.Bind<DeviceSettings>().FromInstance(settings).And<DeveloperSettings>();
  container.Bind<HapticFeedback>();
  container.Bind<HapticFeedbackController>();
  container.Initialize();
  auto* controller = container.Resolve<HapticFeedbackController>();
  auto tap = New<TapInteraction>(), star = New<TapInteraction>();
  auto hold = New<SwitchHoldInteraction>();
  auto swipedStar = New<Swipe>();
  star->SetIsStar(0);
  swipedStar->SetIsStar(0);
  auto since = [&] {
    std::string text;
    for (auto [ms, strength] : std::exchange(felt, {})) text += Concat(ms, "/", strength, " ");
    return text;
  };

  controller->Feel({tap, NoteMoment::Start, 0, 0, ScoreType::A});
  controller->Feel({tap, NoteMoment::Start, 0, 0, ScoreType::APLUS});
  EXPECT_EQ(since(), "16/80 ") << "two in one frame are felt as one";
  frames.Run(1, 0.04f);
  controller->Feel({tap, NoteMoment::Start, 0, 0, ScoreType::B});
  EXPECT_EQ(since(), "");
  controller->Feel({hold, NoteMoment::HapticBeat});
  controller->Feel({hold, NoteMoment::Held, 0, 0, ScoreType::APLUS});
  controller->Feel({hold, NoteMoment::Held, 0, 0, ScoreType::A});
  EXPECT_EQ(since(), "16/80 48/160 32/120 ") << "nearness has no rest between";
  controller->Feel({star, NoteMoment::Start, 0, 0, ScoreType::Miss});
  EXPECT_EQ(since(), "48/160 ") << "a star, however it was hit";
  frames.Run(1, 0.04f);
  controller->Feel({swipedStar, NoteMoment::Start, 0, 0, ScoreType::B});
  EXPECT_EQ(since(), "");
  controller->Feel({swipedStar, NoteMoment::Start, 0, 0, ScoreType::A});
  EXPECT_EQ(since(), "16/80 ") << "a star that is swiped feels like any swipe";

  settings->HapticFeedback.SetValue(false);
  controller->Feel({star, NoteMoment::Start, 0, 0, ScoreType::APLUS});
  EXPECT_EQ(since(), "");
  settings->HapticFeedback.SetValue(true);
  controller->Feel({star, NoteMoment::Start, 0, 0, ScoreType::APLUS});
  EXPECT_EQ(since(), "48/160 ");
}

}  // namespace lumaro
