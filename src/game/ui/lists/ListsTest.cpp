/*
 * Runs lists and grids through real frames and compares the visible rows, written as text such as
 * "n4@-50", with what a player should see. The fixture wires a view while it is inactive, and Open
 * fills in the names, activates the view and waits. Fields such as the spacing must therefore be
 * set before Open. Later changes of the names take effect through SetDirty on the filler.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/loop/FrameLoop.h"
#include "engine/scene/ByName.h"
#include "engine/ui/Canvas.h"
#include "game/componentlibrary/widgets/FlowGridScroll.h"
#include "game/ui/lists/BaseListFiller.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/lists/ListBuilder.h"

namespace lumaro {

class Row final : public BaseListItem<std::string> {
 public:
  void Refresh() override {}
  using Authored = Fields<BaseListItem<std::string>>;
};

class Names final : public BaseListFiller<Row> {
 public:
  std::vector<std::string> names;
  void Use(Row& row) { prefab = &row; }
  int GetItemCount() override { return static_cast<int>(names.size()); }
  // The size is set while the row is filled, so that the list measures the right one. The name
  // "tall" gives 250, the others 100.
  void FillItem(int index, Row* row) override {
    row->SetConfig(names[index]);
    row->Area()->SetSizeDelta({200, names[index] == "tall" ? 250.0f : 100.0f});
  }
  // Reports a move once and then forgets it, so a second refresh does not move the list again. An
  // index before movedFrom gives 0 and leaves the move for a later call.
  int GetIndexDeltaAfterUpdate(int index) override { return index < movedFrom ? 0 : std::exchange(movedBy, 0); }
  int movedFrom = 0, movedBy = 0;
  using Authored = Fields<BaseListFiller<Row>>;
};

// A list with a window of 200 by 500 and rows of 100.
template <class List>
class ListTest : public testing::Test {
 protected:
  ListTest() {
    SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
    view = Rectangle(canvas->Transform(), {200, 500});
    Transform* content = Rectangle(view->Transform(), {200, 500})->Transform();
    Row* row = Rectangle(view->Transform(), {200, 100})->template AddComponent<Row>();
    // The components must not start before the template and the content are known, so the view
    // sleeps until Open.
    view->SetActive(false);
    filler = view->AddComponent<Names>();
    filler->Use(*row);
    list = view->AddComponent<List>();
    list->content = As<RectTransform>(content);
  }
  static SceneObject* Rectangle(Transform* parent, Vec2 size) {
    SceneObject* object = SceneObject::Create("rect", parent);
    object->AddComponent<RectTransform>()->SetSizeDelta(size);
    return object;
  }
  void Open(int count) {
    for (int i = 0; i < count; ++i) filler->names.push_back(Concat("n", i));
    view->SetActive(true);
    Wait();
  }
  static void Wait(int frames = 2) {
    for (int i = 0; i < frames; ++i) FrameLoop::Tick(0.02f);
  }
  // Returns the visible rows, each with its distance from the start of the window.
  std::string Seen() const {
    // The map sorts by index, so the text does not depend on the order in which the list holds its
    // rows.
    std::map<int, std::string> rows;
    for (int i = 0; i < list->GetVisibleListItemCount(); ++i) {
      auto* row = static_cast<Row*>(list->GetVisibleItemAtIndex(i));
      // Positions go down as y falls, hence the minus sign. A row at y -900 in a list scrolled by
      // 450 is at 450.
      const float at = -row->Area()->AnchoredPosition().y - list->ContentPosition();
      // Rows that only touch the window do not count: one of 100 at -100 or one at 500 is left
      // out.
      if (at < 500 && at + row->Area()->Rect().height > 0)
        rows[row->Index()] = Concat(row->Config(), "@", std::nearbyint(at));
    }
    std::string all;
    for (auto& [index, text] : rows) all += (all.empty() ? "" : " ") + text;
    return all;
  }
  SceneObject* view = nullptr;
  Names* filler = nullptr;
  List* list = nullptr;
};

using Lists = ListTest<FlowListScroll>;
using Grids = ListTest<FlowGridScroll>;

TEST_F(Lists, OnlyWhatIsSeenExists) {
  Open(10000);
  EXPECT_EQ(Seen(), "n0@0 n1@100 n2@200 n3@300 n4@400");
  // Five rows fill the window, so at most two more may exist. After the scroll below, six are in
  // view and the limit is 8.
  EXPECT_LE(list->GetVisibleListItemCount(), 7);
  EXPECT_NEAR(list->ContentSize(), 1000000, 1) << "as long as if all were there";
  // Row 4 starts at 400, so it is cut off by 50 at the top, and row 9 shows its upper half.
  list->content->SetAnchoredPosition({0, 450});
  Wait();
  EXPECT_EQ(Seen(), "n4@-50 n5@50 n6@150 n7@250 n8@350 n9@450");
  EXPECT_LE(list->GetVisibleListItemCount(), 8);
}

// The cases share one list and run in order, each from where the last one ended. For the middle
// case, the centre of row 500 is at 50050. Less half the window, 250, that gives 49800, the start
// of row 498.
TEST_F(Lists, JumpsAndScrollsArriveWhereTheyShould) {
  Open(1000);
  const struct {
    const char* why;
    std::function<void()> go;
    std::string seen;
  } cases[] = {
      {"a row at the top", [&] { list->GoToListItem(500, ListAnchor::Beginning, ItemAnchor::Beginning); },
       "n500@0 n501@100 n502@200 n503@300 n504@400"},
      {"one in the middle", [&] { list->GoToListItem(500, ListAnchor::Middle, ItemAnchor::Middle); },
       "n498@0 n499@100 n500@200 n501@300 n502@400"},
      {"the end", [&] { list->GoToEnd(); }, "n995@0 n996@100 n997@200 n998@300 n999@400"},
      {"back to the start", [&] { list->GoToStart(); }, "n0@0 n1@100 n2@200 n3@300 n4@400"},
      {"slowly to the end",
       [&] {
         list->ScrollToEnd();
         // 500 frames of 0.02 seconds give the movement ten seconds to finish.
         Wait(500);
       },
       "n995@0 n996@100 n997@200 n998@300 n999@400"},
      {"slowly back",
       [&] {
         list->ScrollToStart();
         Wait(500);
       },
       "n0@0 n1@100 n2@200 n3@300 n4@400"},
      {"at once",
       [&] {
         list->ScrollToListItem(300, ListAnchor::Beginning, ItemAnchor::Beginning, 0, 0);
         Wait(3);
       },
       "n300@0 n301@100 n302@200 n303@300 n304@400"}};
  for (auto& c : cases) {
    c.go();
    Wait();
    EXPECT_EQ(Seen(), c.seen) << c.why;
    EXPECT_FALSE(list->IsAutoScrolling()) << c.why;
  }
}

TEST_F(Lists, AGreatLeapMakesOnlyWhatItArrivesAt) {
  int made = 0;
  filler->SigItemSpawned.Add({filler, [&](Row*) { ++made; }});
  Open(10000);
  // The rows of the first screen are not counted, only those made by the leaps and the way back.
  made = 0;
  // For y, 1 is the start and 0 the end. The list can scroll by 1000000 - 500, and half of that is
  // 499750, which is 50 into row 4997.
  list->SetNormalizedPosition({0, 0.5f});
  Wait();
  EXPECT_EQ(Seen(), "n4997@-50 n4998@50 n4999@150 n5000@250 n5001@350 n5002@450");
  list->SetNormalizedPosition({0, 0});
  Wait();
  EXPECT_EQ(Seen(), "n9995@0 n9996@100 n9997@200 n9998@300 n9999@400");
  list->ScrollToStart();
  Wait(500);
  EXPECT_EQ(Seen(), "n0@0 n1@100 n2@200 n3@300 n4@400");
  // The way back crosses nearly all 10000 rows, so the limit holds only if the list skips rows
  // while it moves fast.
  EXPECT_LT(made, 3000);
}

TEST_F(Lists, TheFirstRowInViewStaysWhenDataChange) {
  Open(100);
  list->GoToListItem(50, ListAnchor::Beginning, ItemAnchor::Beginning);
  Wait();
  // Three names go in before row 50, which becomes row 53. The filler reports the move by 3, and
  // the list must follow it so that n50 stays at the top.
  filler->names.insert(filler->names.begin() + 10, {"a", "b", "c"});
  filler->movedFrom = 10;
  filler->movedBy = 3;
  filler->SetDirty();
  Wait();
  EXPECT_EQ(Seen(), "n50@0 n51@100 n52@200 n53@300 n54@400");
  // An empty list must show nothing and still accept rows afterwards.
  filler->names.clear();
  filler->SetDirty();
  Wait();
  EXPECT_EQ(Seen(), "");
  filler->names = {"x"};
  filler->SetDirty();
  Wait();
  EXPECT_EQ(Seen(), "x@0");
}

TEST_F(Lists, GapsAndEdgesAddUp) {
  *FieldByName<float>(*list, "spacing") = 20;
  *FieldByName<Padding>(*list, "padding") = {0, 0, 30, 50};
  Open(1000);
  for (int row : {0, 3, 500, 998, 999}) {
    list->GoToListItem(row, ListAnchor::Beginning, ItemAnchor::Beginning);
    Wait();
    // Each row takes 100 and a gap of 20, the last one has no gap, and the edges add 30 and 50:
    // 120060 in all. The size must hold wherever the list has measured its rows.
    EXPECT_NEAR(list->ContentSize(), 30 + 1000 * 120 - 20 + 50, 1) << row;
    // Row 3 starts at 30 + 360 = 390. Rows 998 and 999 cannot reach the top, as the list ends 500
    // after position 119560, so their position is not checked.
    if (row < 900) EXPECT_EQ(list->ContentPosition(), row == 0 ? 30 : 30 + 120 * row) << row;
  }
  list->SetNormalizedPosition({0, 1});
  Wait();
  EXPECT_EQ(Seen(), "n0@30 n1@150 n2@270 n3@390");
  list->SetNormalizedPosition({0, 0});
  Wait();
  // Row 996 starts at 119550, 10 above the window. The last row ends at 450, which leaves the
  // lower edge of 50.
  EXPECT_EQ(Seen(), "n996@-10 n997@110 n998@230 n999@350") << "and the edge below";
}

TEST_F(Lists, ARowThatGrowsMovesThoseAfterIt) {
  Open(100);
  // Row 1 grows by 60, so row 2 moves from 200 to 260 and the content from 10000 to 10060.
  list->GetVisibleItemAtIndex(1)->Area()->SetSizeDelta({200, 160});
  Wait();
  EXPECT_EQ(Seen(), "n0@0 n1@100 n2@260 n3@360 n4@460");
  EXPECT_NEAR(list->ContentSize(), 10060, 1);
}

TEST_F(Lists, AFlingComesToRestAtARow) {
  *FieldByName<SnapType>(*list, "snapType") = SnapType::SnapToStart;
  Open(100);
  list->velocity = {0, 600};
  Wait(400);
  EXPECT_GT(list->ContentPosition(), 100);
  // The remainder lies between -50 and 50, so a rest just before or just after a row's start is
  // judged alike.
  EXPECT_NEAR(std::remainder(list->ContentPosition(), 100), 0, 0.01f);
}

TEST_F(Lists, AFingerPullsItOnlyWhileItMay) {
  Open(100);
  auto drag = [&] {
    PointerEvent event;
    list->OnBeginDrag(event);
    // A finger that moves up by 300 pulls the content up by as much, which raises the position
    // from 0 to 300.
    event.position = {0, 300};
    list->OnDrag(event);
    list->OnEndDrag(event);
  };
  list->SetAllowUserInput(false);
  drag();
  EXPECT_EQ(list->ContentPosition(), 0);
  list->SetAllowUserInput(true);
  drag();
  EXPECT_EQ(list->ContentPosition(), 300);
}

TEST_F(Lists, TheFingerThatBeganLastScrollsIt) {
  Open(100);
  PointerEvent first, second;
  second.finger = 1;
  const auto drag = [&](PointerEvent& finger, float by) {
    finger.position.y += by;
    list->OnDrag(finger);
    return list->ContentPosition();
  };
  list->OnBeginDrag(first);
  EXPECT_EQ(drag(first, 300), 300);
  list->OnBeginDrag(second);
  EXPECT_EQ(drag(second, 50), 350);
  // While the second finger holds the list, the first one's move has no effect.
  EXPECT_EQ(drag(first, 50), 350) << "two fingers do not tear at it";
  list->OnEndDrag(second);
  // This step adds nothing to the position: the next one, by -100, is expected to lead from 350 to
  // 250.
  drag(first, 10);
  EXPECT_EQ(drag(first, -100), 250) << "goes on with the finger that is left";
  // This pulls the list far past its start, and after the release it needs time to come back to 0.
  drag(first, -1000);
  list->OnEndDrag(first);
  Wait(100);
  EXPECT_NEAR(list->ContentPosition(), 0, 0.01f) << "returns from beyond its end";
}

TEST_F(Lists, AJumpEndsWhatMovedTheList) {
  Open(1000);
  const std::string start = Seen();
  for (const bool isFlung : {true, false}) {
    list->GoToListItem(500, ListAnchor::Beginning, ItemAnchor::Beginning);
    if (isFlung) list->velocity = {0, 3000};
    else list->ScrollToEnd();
    Wait();
    list->GoToStart();
    // Twenty frames would reveal a fling or an automatic scroll that outlived the jump.
    Wait(20);
    EXPECT_EQ(Seen(), start) << isFlung;
  }
}

TEST_F(Lists, AJumpAlsoEndsTheMovementOfAShortList) {
  // Two rows take 200 of the 500, so the list has nowhere to scroll, yet the jump must still clear
  // the velocity.
  Open(2);
  const std::string start = Seen();
  list->velocity = {0, 3000};
  list->GoToStart();
  Wait();
  EXPECT_EQ(Seen(), start);
}

TEST_F(Lists, AScrolledListThatShrinksShowsAllItsRowsAtOnce) {
  Open(100);
  const std::vector<std::string> all = filler->names;
  // The remaining rows take 300 or 450, less than the window, so all of them must be in view
  // wherever the list stood before.
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"n0", "n1", "n2"}, "n0@0 n1@100 n2@200"},
      {{"n0", "n1", "tall"}, "n0@0 n1@100 tall@200"},
      {{"tall", "n1", "n2"}, "tall@0 n1@250 n2@350"}};
  for (const auto& [left, seen] : cases) {
    for (int row : {1, 2, 50}) {
      filler->names = all;
      filler->SetDirty();
      list->GoToListItem(row, ListAnchor::Beginning, ItemAnchor::Beginning);
      Wait();
      filler->names = left;
      filler->SetDirty();
      // No frame passes between SetDirty and this check, so the list must have rebuilt itself
      // within that call.
      EXPECT_EQ(Seen(), seen) << row;
    }
  }
}

TEST_F(Lists, AListThatWasHiddenDuringADragMovesAgain) {
  Open(100);
  PointerEvent event;
  list->OnBeginDrag(event);
  // The drag gets no end event here, so hiding the view has to end it. Otherwise the velocity set
  // below would not move the list.
  view->SetActive(false);
  view->SetActive(true);
  list->RebuildContent();
  list->velocity = {0, 600};
  Wait(10);
  EXPECT_GT(list->ContentPosition(), 50);
}

TEST_F(Lists, FiltersAndSortsMapTheData) {
  Open(6);
  const Func<bool, int> even = [](int i) { return i % 2 == 0; };
  filler->Filter(true, even);
  Wait();
  EXPECT_EQ(Seen(), "n0@0 n2@100 n4@200");
  filler->Sort([](int a, int b) { return a > b; });
  Wait();
  EXPECT_EQ(Seen(), "n4@0 n2@100 n0@200");
  int selected = -1;
  // Index and action share one number: row 0 with action 7 gives 7, while row 1 would give 17.
  filler->SigItemSelected.Add({filler, [&](Row* row, int action) { selected = row->Index() * 10 + action; }});
  static_cast<Row*>(list->GetVisibleItemAtIndex(0))->Select(7);
  EXPECT_EQ(selected, 7);
  // The filter is removed by the same function object that was added, and all six entries count
  // again.
  filler->RemoveFilter(even);
  Wait();
  EXPECT_EQ(filler->GetBaseItemCount(), 6);
}

class FittingGrids : public Grids {
 protected:
  std::string SeenWithItemsOf(float size) {
    *FieldByName<bool>(*list, "calculateItemsPerColumn") = true;
    *FieldByName<float>(*list, "columnSpacing") = 20;
    *FieldByName<float>(*list, "itemSize") = size;
    Open(3);
    return Seen();
  }
};

// Three items of 60 with two gaps of 20 need 220 and the list has 200. Two need 140, so the third
// starts a new line.
TEST_F(FittingGrids, ALineHasAsManyAsFit) { EXPECT_EQ(SeenWithItemsOf(60), "n0@0 n1@0 n2@100") << "3 need 220"; }
// Not even one item of 210 fits into 200, but a line must hold at least one.
TEST_F(FittingGrids, AnItemThatIsTooWideHasItsOwnLine) { EXPECT_EQ(SeenWithItemsOf(210), "n0@0 n1@100 n2@200"); }

TEST_F(Grids, ALineHasSeveral) {
  *FieldByName<int>(*list, "itemsPerColumn") = 3;
  *FieldByName<float>(*list, "spacing") = 50;
  Open(1000);
  EXPECT_EQ(Seen(), "n0@0 n1@0 n2@0 n3@150 n4@150 n5@150 n6@300 n7@300 n8@300 n9@450 n10@450 n11@450");
  EXPECT_EQ(list->GetVisibleItemAtIndex(2)->Area()->AnchoredPosition().x, 400);
  // 1000 items in threes make 334 lines, the last with a single item. Each line takes 150 with its
  // gap, less the gap after the last.
  EXPECT_NEAR(list->ContentSize(), 334 * 150 - 50, 1);
  list->GoToEnd();
  Wait();
  EXPECT_EQ(Seen(), "n990@-50 n991@-50 n992@-50 n993@100 n994@100 n995@100 n996@250 n997@250 n998@250 n999@400");
  list->GoToListItem(500, ListAnchor::Beginning, ItemAnchor::Beginning);
  Wait();
  // Item 500 is the third of its line, so the whole line from 498 on is at the top.
  EXPECT_TRUE(Seen().starts_with("n498@0 n499@0 n500@0 n501@150")) << Seen();
  list->ScrollToStart();
  Wait(500);
  EXPECT_TRUE(Seen().starts_with("n0@0 n1@0 n2@0 n3@150")) << Seen();
}

TEST(ShortLists, HaveAllTheirRows) {
  SceneObject* object = SceneObject::Create("list");
  object->SetActive(false);
  auto* filler = object->AddComponent<Names>();
  auto* row = SceneObject::Create("row", object->Transform())->AddComponent<Row>();
  filler->Use(*row);
  filler->names = {"a", "b", "c"};
  auto* builder = object->AddComponent<ListBuilder>();
  object->SetActive(true);
  // The builder makes its rows when it starts, which needs a frame. The change below needs none,
  // because the dirty signal rebuilds at once.
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(builder->Items().size(), 3);
  filler->names = {"d"};
  filler->SetDirty();
  ASSERT_EQ(builder->Items().size(), 1);
  EXPECT_EQ(static_cast<Row*>(builder->Items()[0].get())->Config(), "d");
}

}  // namespace lumaro
