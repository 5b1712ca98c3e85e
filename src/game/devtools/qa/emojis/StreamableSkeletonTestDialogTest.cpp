/*
 * Opens both emoji dialogs through their console entries and presses their buttons as a developer
 * would. The tests compare what is shown with the config or with the other emoji, and check that
 * closing a dialog leaves none of its elements behind.
 */
#include <gtest/gtest.h>

#include "game/devtools/qa/emojis/DebugEmojiElement.h"
#include "game/devtools/qa/emojis/StreamableSkeletonTestDialog.h"
#include "game/robot/GameForTests.h"

namespace lumaro {
namespace {

using EmojiTesting = GameTest;

TEST_F(EmojiTesting, AddsTheSameEmojiAgainAndTakesAllWithItWhenClosed) {
  PressEntry("QA/Emojis");
  Tap("Buttons/Random");
  Tap("Buttons/Dupe");
  Picture("emojis");
  const auto emojis = Shown<StreamableSkeletonTestDialog>()->Owner()->GetComponentsInChildren<StreamableEmoji>();
  ASSERT_EQ(emojis.size(), 2u);
  EXPECT_EQ(emojis[0]->LiveOpsEmojiTemplate(), emojis[1]->LiveOpsEmojiTemplate());
  EXPECT_EQ(emojis[1]->LoadState(), StreamableEmoji::State::Loaded);

  // This reference outlives the dialog and turns false once its emoji is destroyed.
  const Ref<StreamableEmoji> added = emojis[0];
  Tap("Buttons/Close");
  EXPECT_FALSE(added);
}

TEST_F(EmojiTesting, ListsEachEmojiOnce) {
  PressEntry("QA/All emojis");
  Picture("all-emojis");
  const std::size_t rows = FindComponents<DebugEmojiElement>().size();
  EXPECT_EQ(rows, Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis.size());
  Tap("Emoji/Animate");
  Tap("Page/Close");
  // Inactive rows count too, so rows that were merely hidden would fail the test.
  EXPECT_TRUE(FindComponents<DebugEmojiElement>(/*includeInactive=*/true).empty());
}

}  // namespace
}  // namespace lumaro
