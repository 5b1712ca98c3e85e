/*
 * Checks PooledList against a provider of numbered rows. The fixture starts the list without rows;
 * a test then changes the range of numbers, tells the list and compares the result with a short
 * text. List changes take effect once per frame, so the helper that builds this text first runs a
 * frame. The tests cover following the end, scrolling by wheel, removing rows at the top and rows
 * without objects.
 */
#include "game/devtools/console/canvas/list/PooledList.h"

#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"

namespace lumaro {

namespace {

struct NumberRow final : Component, iPooledListItem {
  using Needs = RectTransform;
  RectTransform& GetRectTransform() override { return *GetComponent<RectTransform>(); }
  void DiscardObject() override { Destroy(Owner()); }
};

// Provides one row for each number from first to last. Each row is 10 units high.
struct Numbers final : Object, iPooledListProvider {
  int GetNumListItems() override { return last - first + 1; }
  float GetListItemHeight(int) override { return 10; }
  iPooledListItem* GetListItem(int index) override {
    if (first + index < firstGiven) return nullptr;
    // The name holds the number, not the index, so a row can still be recognised after removals
    // have shifted the indexes.
    return SceneObject::Create(Concat(first + index))->AddComponent<NumberRow>();
  }
  // This empty range gives -1 - 0 + 1 = 0 rows.
  int first = 0, last = -1;
  int firstGiven = 0;
};

// The visible area is 100 units high. So the window starts 50 units above it and ends 50 units below it.
class PooledListTest : public testing::Test {
 protected:
  PooledListTest() {
    list->Initialise(*numbers, /*scrollsAutomatically=*/true, /*maxListSize=*/0);
    list->onAutoScrollCancelled.Add({list, [this] { ++cancelled; }});
    scroll = list->GetComponent<ExtendedScrollRect>();
  }
  void AddUpTo(int last) {
    numbers->last = last;
    list->ItemAddedToEnd();
  }
  void Wheel(float up) {
    PointerEvent event;
    event.scroll = {0, up};
    scroll->OnWheel(event);
  }
  // Returns the numbers that have objects, and the scroll offset, such as "3..7 at 20". Also checks the position of
  // each row.
  std::string Bound() {
    FrameLoop::Tick(0.02f);
    const int count = list->VisibleItemCount();
    if (count == 0) return "none";
    const int top = std::stoi(list->GetVisibleItem(0)->GetRectTransform().Name());
    for (int i = 0; i < count; ++i) {
      const RectTransform& row = list->GetVisibleItem(i)->GetRectTransform();
      EXPECT_EQ(row.Name(), Concat(top + i));
      // A row's index is its number minus first. With first = 3, row 44 has index 41 and lies at
      // -410, because y points upwards.
      EXPECT_EQ(row.AnchoredPosition().y, -10 * (top + i - numbers->first));
    }
    return Concat(top, "..", top + count - 1, " at ", scroll->content->AnchoredPosition().y);
  }

  Ref<Numbers> numbers = New<Numbers>();
  PooledList* list = SceneObject::Create("List")->AddComponent<PooledList>();
  ExtendedScrollRect* scroll = nullptr;
  int cancelled = 0;
};

}  // namespace

TEST_F(PooledListTest, FollowsTheEndUntilTheUserScrolls) {
  EXPECT_EQ(Bound(), "none");
  AddUpTo(4);
  EXPECT_EQ(Bound(), "0..4 at 0");
  Wheel(20);
  EXPECT_EQ(cancelled, 0) << "all rows are in sight";
  AddUpTo(99);
  // 100 rows are 1000 units high, so the end is at 1000 - 100 = 900. The window from 850 to 1050
  // begins with row 85.
  EXPECT_EQ(Bound(), "85..99 at 900") << "filled in the frame of the jump";
  Wheel(405);
  Wheel(0);
  EXPECT_EQ(cancelled, 1);
  AddUpTo(199);
  // 900 - 405 = 495, and the window from 445 to 645 cuts through rows 44 and 64.
  EXPECT_EQ(Bound(), "44..64 at 495");
  Wheel(30);
  EXPECT_EQ(Bound(), "41..61 at 465");
  list->ScrollToTop();
  EXPECT_EQ(Bound(), "0..14 at 0");
  list->EnableAutoScrolling();
  EXPECT_EQ(Bound(), "185..199 at 1900");
  list->GetComponent<RectTransform>()->SetSizeDelta({100, 50});
  // The window shrinks with the view: 1950 - 25 = 1925 lies in row 192.
  EXPECT_EQ(Bound(), "192..199 at 1950") << "a smaller view still shows the last row";
}

TEST_F(PooledListTest, RemovingTheFirstRowLeavesTheRowsInSightWhereTheyAre) {
  AddUpTo(99);
  Bound();
  Wheel(405);
  Bound();
  const Ref<RectTransform> row = &list->GetVisibleItem(5)->GetRectTransform();
  for (int i = 0; i < 3; ++i) {
    ++numbers->first;
    list->ItemRemoved(0);
  }
  // The three removed rows were 30 units high, so the offset drops from 495 to 465 while the same
  // numbers stay in view.
  EXPECT_EQ(Bound(), "44..64 at 465");
  EXPECT_TRUE(row) << "a finger may be pressing it";
}

TEST_F(PooledListTest, RowsThatTheProviderCannotGiveDoNotShiftTheOthers) {
  numbers->firstGiven = 88;
  AddUpTo(99);
  EXPECT_EQ(Bound(), "88..99 at 900");
  Wheel(105);
  // The window from 745 to 945 covers rows 74 to 94, but the provider returns null below 88.
  EXPECT_EQ(Bound(), "88..94 at 795");
}

}  // namespace lumaro
