#include "engine/render/Screen.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/paging/HorizontalScrollSnap.h"
#include "game/componentlibrary/paging/ScrollRectSnap.h"
#include "game/ui/UiFeature.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

namespace {

// Three pages of 900 units side by side. Each contains a scroll view of its own.
std::string Pager(const char* name, const char* snap) {
  std::string pages;
  for (const char* title : {"One", "Two", "Three"}) {
    pages += Concat(
        pages.empty() ? "" : ",", R"({"name": ")", name, title, R"(", "use": "widgets/Sheet", "components": [
        {"type": "ScrollRectExtended", "fields": {"horizontal": false, "parentScrollRect": "@)",
        name, R"(", "content": "@)", name, "/Pages/", name, title, R"(/Title"}}],
      "children": [{"name": "Title", "use": "widgets/TitleText", "set": {"SwayText": {"text": ")",
        title, R"(", "alignment": "Center"}}}]})");
  }
  return Concat(
      R"({"name": ")", name,
      R"(", "rect": {}, "components": [{"type": "RectMask"}, {"type": "LayoutElement", "fields": {"preferredWidth": 900, "preferredHeight": 500}},
      {"type": "ScrollView", "fields": {"vertical": false, "inertia": false, "content": "@)",
      name, R"(/Pages"}}, )", snap, R"(],
    "children": [{"name": "Pages", "rect": {"anchorMin": [0, 0], "anchorMax": [0, 1], "pivot": [0, 0.5], "sizeDelta": [2700, 0]},
      "components": [{"type": "GridLayoutGroup", "fields": {"cellSize": [900, 500], "columns": 3}}], "children": [)",
      pages, "]}]}");
}

const AddStage pages("pages that snap", [](Stage& stage) {
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  constexpr const char* kName = R"(,{"use": "widgets/SmallText", "set": {"SwayText": {"text": ")";
  SceneObject& page = ShowWidgets(
      stage,
      Concat(Pager("Glide", R"({"type": "HorizontalScrollSnap", "fields": {"NextButton": "@Next"}})"), kName,
             R"(HorizontalScrollSnap"}}},)",
             R"({"name": "Next", "use": "widgets/RoundButton", "set": {"Face": {"sign": "Next"}}},)",
             Pager("Snap", R"({"type": "ScrollRectSnap", "fields": {"NumScreens": 3, "WrapAround": true}})"), kName,
             R"(ScrollRectSnap"}}})"));
  auto* glide = PartOf<HorizontalScrollSnap>(page, "Glide");
  auto* snap = PartOf<ScrollRectSnap>(page, "Snap");
  auto restsAt = [](Component* pager, float position) {
    return std::abs(pager->GetComponent<ScrollView>()->NormalizedPosition().x - position) < 0.001f;
  };
  auto drag = [&stage](Component* pager, float units, float seconds) {
    const float pixelsPerUnit = std::sqrt(static_cast<float>(Screen::Width() * Screen::Height()) / (1080 * 1920));
    stage.Drag(pager->Owner(), {units * pixelsPerUnit, 0}, seconds);
  };

  stage.Wait(0.2f);
  auto centred = std::make_shared<std::string>();
  stage.Step("somebody listens", [=] {
    glide->OnScreenCentered.Add({glide, [centred](int page) { *centred += std::to_string(page); }});
  });
  drag(glide, -250, /*seconds=*/1);
  stage.Expect("a slow drag falls back", [=] { return restsAt(glide, 0) && !glide->Scrolling(); }, /*withinSeconds=*/1);
  drag(glide, -250, 0.2f);
  stage.Expect("a swipe turns the page", [=] { return restsAt(glide, 0.5f) && glide->CurrentScreen() == 1; }, 1);
  stage.Expect(
      "a listener heard of both drags, of the new page and of each arrival", [=] { return *centred == "00011"; }, 1);
  stage.Tap(FindInChildren(page, "Next"));
  stage.Expect("so does the button", [=] { return restsAt(glide, 1); }, 1);
  drag(glide, -250, 0.2f);
  stage.Expect("there is none beyond the last", [=] { return restsAt(glide, 1) && !glide->Scrolling(); }, 1);

  stage.Expect("the other began in the middle", [=] { return restsAt(snap, 0.5f); });
  drag(snap, -300, 0.15f);
  stage.Expect("a fling goes one further", [=] { return restsAt(snap, 1) && snap->CurrentPage() == 2; }, 1);
  stage.Step("the next", [=] { snap->SnapToNext(); });
  stage.Expect("is the first again", [=] { return restsAt(snap, 0); }, 1);
  stage.Expect("the second page would be in the middle half way", [=, second = PartOf<RectTransform>(page, "SnapTwo")] {
    return std::abs(GetNormalizedScrollPositionFor(*snap->GetComponent<ScrollView>(), *second).x - 0.5f) < 0.001f;
  });
});

}  // namespace

}  // namespace lumaro
