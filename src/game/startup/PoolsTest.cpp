#include "game/assets/templates/VantorPooling.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

// A song replaces all scenes. The menus and the session use their copies again after it.
using PoolsTest = GameTest;

TEST_F(PoolsTest, CopiesOfTheMenusAndTheSessionOutliveAScene) {
  const Ref<Transform> ofMenus = Ask<VantorPooling>().SleptContainer();
  const Ref<Transform> ofSession = SessionContext::CurrentContainer()->Resolve<VantorPooling>()->SleptContainer();
  EXPECT_NE(ofMenus, ofSession);
  SceneManager::LoadScene("blank");
  Wait(0.1f);
  EXPECT_TRUE(ofMenus);
  EXPECT_TRUE(ofSession);
  EXPECT_TRUE(Ask<RhythmGameMaterialProvider>().GetMaterial(RhythmGameMaterialType::TrackBeatLineBendy));
}

}  // namespace

}  // namespace lumaro
