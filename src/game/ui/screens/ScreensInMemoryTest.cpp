#include "game/app/lifecycle/SceneEvents.h"
#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

namespace {

using ScreensInMemory = HomeGameTest;

TEST_F(ScreensInMemory, AClosedDialogIsNotInMemoryDuringASong) {
  auto inMemory = [] {  // an instance or a template
    return std::ranges::any_of(
        AllSceneObjects(), [](SceneObject* each) { return each->GetComponent<SupportDialog>(); });
  };
  auto opens = [this] {
    Ask<ScreenManager>().RequestDialog<SupportDialog>();
    return Until([this] { return Shown<SupportDialog>() != nullptr; });
  };
  ASSERT_TRUE(opens());
  PressBack();
  EXPECT_TRUE(inMemory());
  Tap("Page/Play");
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  EXPECT_FALSE(inMemory());
  Ask<Signal<GotoMainMenu_Event>>().Dispatch({.ComingFromSong = true});
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_TRUE(opens()) << "it is loaded again";
}

}  // namespace

}  // namespace lumaro
