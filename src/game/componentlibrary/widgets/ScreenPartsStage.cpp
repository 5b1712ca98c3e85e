#include "art/LightBox.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Toggle.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/FlowGridScroll.h"
#include "game/componentlibrary/widgets/MainMenuOptionElement.h"
#include "game/componentlibrary/widgets/TutorialBlackoutBackground.h"
#include "game/text/SwayText.h"
#include "game/ui/lists/BaseListFiller.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/widgets/Rooster.h"

namespace lumaro {

namespace {

// A tile of a grid, with its number.
class NumberTile final : public BaseListItem<int> {
 public:
  void Refresh() override { GetComponentInChildren<SwayText>()->SetText(Concat(Config())); }
  using Authored = Fields<BaseListItem<int>>;
};

class NumberTiles final : public BaseListFiller<NumberTile> {
 public:
  int GetItemCount() override { return 100; }
  void FillItem(int index, NumberTile* tile) override { tile->SetConfig(index + 1); }
  using Authored = Fields<BaseListFiller<NumberTile>>;
};

std::string Square(std::string_view name, int side, std::string_view color) {
  return Concat(R"({"name": ")", name, R"(", "rect": {"sizeDelta": [)", side, ",", side,
                R"(]}, "components": [{"type": "Image", "fields": {"color": ")", color, R"("}}]})");
}

// A picture that can be chosen, with a frame while it is.
std::string Option(std::string_view name, int x) {
  return Concat(
      R"({"name": ")", name, R"(", "rect": {"sizeDelta": [190, 190], "anchoredPosition": [)", x,
      R"(, 0, 0]}, "components": [{"type": "Touchable"}, {"type": "Toggle", "fields": {"group": "@.", "mark": "@)",
      name, R"(/Mark"}}, {"type": "MainMenuOptionElement", "fields": {"toggle": "@)", name, R"(", "img": "@)", name,
      R"(/Picture", "rooster": "@)", name, R"(/Rooster"}}], "children": [)", Square("Mark", 190, "#FFD887FF"), ",",
      Square("Picture", 170, "#FFFFFFFF"), R"(, {"name": "Rooster", "use": "widgets/Rooster"}]})");
}

std::string Tab(std::string_view name) {
  return Concat(
      R"({"name": ")", name,
      R"(", "use": "widgets/FilterChip", "set": {"FilterChip": {"group": "@."}, "Face": {"text": ")", name, R"("}}})");
}

std::string Friend(std::string_view name) {
  return Concat(
      R"({"name": ")", name, R"(", "use": "widgets/SmallText", "set": {"SwayText": {"text": ")", name, R"("}}})");
}

// A picture in the colours of a song.
Ref<Sprite> PaintedOption(int papers) {
  constexpr int kSide = 170;
  const Ref<Texture2D> picture = Texture2D::Create(kSide, kSide);
  std::ranges::copy(LightBox::FromSeed(papers, AllPapers()[static_cast<std::size_t>(papers)]).Paint(kSide, kSide),
                    picture->Pixels().begin());
  picture->Apply();
  return Sprite::Create(picture, {0, 0, kSide, kSide}, {0.5f, 0.5f}, 100);
}

const AddStage screenParts("screen parts for templates", [](Stage& stage) {
  RegisterComponents<NumberTile, NumberTiles>();
  UseTexts({"widgets"});
  stage.Services().Bind<EventBus>();
  stage.Services().Bind<ICoroutineRunner>().From<TaskRunner>();
  SceneObject& page = ShowExhibits(
      stage,
      {{"MainMenuOptionElement", Concat(R"("components": [{"type": "ToggleGroup"}], "children": [)",
                                        Option("Left", -110), ",", Option("Right", 110), "]")},
       {"DefaultTab",
        Concat(
            R"("components": [{"type": "ToggleGroup"}, {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 16}},
          {"type": "DefaultTab", "fields": {"defaultTab": "@Songs"}}], "children": [)",
            Tab("News"), ",", Tab("Songs"), "]")},
       {"FlowGridScroll",
        Concat(
            R"("components": [{"type": "Touchable"}, {"type": "RectMask"}, {"type": "NumberTiles", "fields": {"prefab": "@Tile"}},
          {"type": "FlowGridScroll", "fields": {"content": "@Tiles", "horizontal": false, "spacing": 12, "columnSpacing": 12, "itemsPerColumn": 4}}],
          "children": [{"name": "Tiles", "rect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]}},
            {"name": "Tile", "rect": {"sizeDelta": [106, 80]}, "components": [{"type": "Surface", "fields": {"kind": "Raised", "radius": 16}}, {"type": "NumberTile"}], "children": [
              {"use": "widgets/SmallText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "set": {"SwayText": {"alignment": "Center"}}}]}])")},
       {"TutorialBlackoutBackground",
        R"("children": [{"use": "widgets/LitButton", "rect": {"sizeDelta": [400, 132]}, "set": {"Face": {"text": "Play"}}},
          {"use": "Managed/tutorial/Blackout"}])"},
       {"ParentHider",
        Concat(R"("components": [{"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 16}},
          {"type": "ParentHider", "fields": {"ToMonitor": ["@Ada", "@Grace"], "ToToggle": ["@Heading"]}}], "children": [
          {"name": "Heading", "use": "widgets/LabelText", "set": {"SwayText": {"text": "Your friends"}}},)",
               Friend("Ada"), ",", Friend("Grace"), "]")},
       {"VisibilityEnabler",
        R"("children": [{"name": "Window", "rect": {"sizeDelta": [220, 220], "anchoredPosition": [-120, 0, 0]},
            "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}, {"type": "RectMask"}], "children": [
              {"name": "Moving", "rect": {"sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFD887FF"}},
                {"type": "VisibilityEnabler", "fields": {"maskRect": "@Window", "objectsToEnable": ["@Lamp"]}}]}]},
          {"name": "Lamp", "use": "widgets/Medal", "rect": {"anchoredPosition": [120, 0, 0]}, "set": {"Face": {"sign": "Star"}}}])"}},
      /*height=*/220);
  static Static<bool> hasNews;
  *hasNews = true;
  MainMenuOptionElement* options[] = {
      PartOf<MainMenuOptionElement>(page, "Left"), PartOf<MainMenuOptionElement>(page, "Right")};
  for (int i = 0; i < 2; ++i) options[i]->Setup(PaintedOption(i + 3), {}, /*toggled=*/i == 0, [] { return *hasNews; });
  auto* news = options[1]->GetComponentInChildren<Rooster>();
  auto isOn = [&page](const char* toggle) { return PartOf<Toggle>(page, toggle)->IsOn(); };

  stage.Expect("a tab is on from the start", [=] { return isOn("Songs") && !isOn("News"); });
  stage.Expect("the option that is not chosen has news", [=] { return news->RoosteringAlert(); });
  stage.Tap(*options[1]);
  stage.Expect("chosen, it has none", [=] { return isOn("Right") && !isOn("Left") && !news->RoosteringAlert(); });

  auto* grid = PartOf<FlowGridScroll>(page, "FlowGridScroll");
  stage.Expect(
      "four tiles in a line, and only those that are seen",
      [=] { return grid->GetVisibleListItemCount() >= 12 && grid->GetVisibleListItemCount() <= 20; },
      /*withinSeconds=*/0.5f);
  stage.Step("to the end", [=] { grid->ScrollToEnd(); });
  stage.Expect("the last tile is there", [=] { return grid->IsAtEnd(); }, /*withinSeconds=*/10);

  auto* blackout = page.GetComponentInChildren<TutorialBlackoutBackground>();
  blackout->OnLoaded();
  blackout->Initialise();
  stage.Step("a step of a tutorial begins", [=] { blackout->Enter(); });
  stage.Expect(
      "what is behind is dark",
      [=] { return blackout->IsOpen() && blackout->GetComponentInChildren<CanvasGroup>()->Alpha() == 1; },
      /*withinSeconds=*/0.5f);

  auto move = [&page](Vec2 place) { PartOf<RectTransform>(page, "Moving")->SetAnchoredPosition(place); };
  auto shines = [&page] { return FindInChildren(page, "Lamp")->ActiveSelf(); };
  stage.Expect("the lamp shines while the square is in its window", shines);
  stage.Step("half of it leaves", [=] { move({0, -110}); });
  stage.Expect("the lamp still shines", shines);
  stage.Step("all of it leaves", [=] { move({0, -155}); });
  stage.Expect("the lamp is off", [=] { return !shines(); });

  auto showsHeading = [&page] { return FindInChildren(page, "Heading")->ActiveSelf(); };
  stage.Step("one friend goes", [&page] { FindInChildren(page, "Ada")->SetActive(false); });
  stage.Expect("the heading stays", showsHeading);
  stage.Step("the other goes", [&page] { FindInChildren(page, "Grace")->SetActive(false); });
  stage.Expect("so does the heading", [=] { return !showsHeading(); });
  stage.Step("all is as before", [=, &page] {
    for (const char* each : {"Ada", "Grace"}) FindInChildren(page, each)->SetActive(true);
    move({});
    blackout->Close();
  });
  stage.Expect(
      "the heading and both lights are back", [=] { return showsHeading() && shines() && !blackout->IsOpen(); },
      /*withinSeconds=*/0.5f);
});

}  // namespace

}  // namespace lumaro
