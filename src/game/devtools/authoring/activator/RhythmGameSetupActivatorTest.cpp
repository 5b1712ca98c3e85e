#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/devtools/authoring/activator/RhythmGameSetupActivator.h"
#include "game/devtools/authoring/activator/RhythmGameSetupActivator_Bendy3DInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"

namespace lumaro {

class RhythmGameSetupActivatorTest : public testing::Test {
 protected:
  void SetUp() override {
    Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
    song->Notes().AddTap(2, 10);
    song->Notes().AddHold(1, 12, 14);
    songs->Beatmaps.Add(song->beatmap);
    song->bindMore = [this](DiContainer& container) {
      container.Bind<songconfig::SongConfig>().FromInstance(songs);
      RhythmGameSetupActivator::BindServices(container);
    };
    TaskHandle start = StartAsync(song->Start());
    for (int frame = 0; frame < 100 && !song->ready; ++frame) FrameLoop::Tick(1 / 60.0f);
    ASSERT_TRUE(song->ready);
    visuals = song->services->Resolve<RhythmGameSetupActivator_Bendy3DInteractionVisualFactory>();
  }
  void TearDown() override {
    song->End();
    FrameLoop::Tick(0);
  }
  int VisualCount() const { return visuals->ParentTransform()->ChildCount(); }

  Ref<SeenSong> song = New<SeenSong>(PapersNamed("reef"));
  Ptr<songconfig::SongConfig> songs = New<songconfig::SongConfig>(song->root);
  RhythmGameSetupActivator_Bendy3DInteractionVisualFactory* visuals = nullptr;
};

TEST_F(RhythmGameSetupActivatorTest, PoolsTapsAndFlicksAndDestroysOtherVisuals) {
  visuals->PrepareVisualsForInteractionsSync({});
  EXPECT_EQ(VisualCount(), 20 + 5);
  EXPECT_EQ(visuals->MaximumTapHeight(), 0);

  Interaction &tap = song->Note(0), &hold = song->Note(1);
  std::vector<InteractionVisual*> taken;
  for (int i = 0; i < 21; ++i) taken.push_back(visuals->GetInteractionVisual(tap));
  EXPECT_EQ(VisualCount(), 21 + 5) << "one more than there were";
  for (InteractionVisual* visual : taken) visuals->ReturnInteractionVisual(*visual);
  EXPECT_FALSE(taken[0]->Owner()->ActiveInHierarchy());
  EXPECT_EQ(visuals->GetInteractionVisual(tap), taken[0]) << "it is lent again";

  InteractionVisual* ofHold = visuals->GetInteractionVisual(hold);
  EXPECT_EQ(VisualCount(), 21 + 5 + 1);
  visuals->ReturnInteractionVisual(*ofHold);
  EXPECT_EQ(VisualCount(), 21 + 5);
}

TEST_F(RhythmGameSetupActivatorTest, ShowsABeatmapAtAMomentOnAChangedTrack) {
  const Ref<RhythmGameSetupActivator> activator =
      SceneObject::Create("Activator")->AddComponent<RhythmGameSetupActivator>();
  song->services->Inject(*activator);
  activator->beatmapTemplateId = 404;
  EXPECT_FALSE(activator->Activate());
  EXPECT_EQ(song->notes->InteractionCount(), 2) << "the notes stay";

  activator->beatmapTemplateId = song->beatmap->id;
  activator->songTime = 4.5;  // half a second before the tap
  activator->ModifiedTrackData.TimeForInteractionToTravelFromVisibleToPerfect = 1;
  ASSERT_TRUE(activator->Activate());
  EXPECT_EQ(activator->TrackSplineData().TimeForInteractionToTravelFromVisibleToPerfect, 1);
  EXPECT_GT(activator->TrackSplineData().SplineBendStrengthMultiplier, 0) << "the rest is the track's own";
  EXPECT_GT(visuals->MaximumTapHeight(), 0);
  EXPECT_TRUE(song->Note(0).HasVisual());
  EXPECT_FALSE(song->Note(1).HasVisual()) << "it is due in one and a half seconds";
  activator->ShowAt(5.5);
  EXPECT_TRUE(song->Note(1).HasVisual());
}

}  // namespace lumaro
