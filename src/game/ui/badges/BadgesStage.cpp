#include "game/config/values/GradingClientSystem.h"
#include "game/text/SwayText.h"
#include "game/ui/UiFeature.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/testing/NewDatabase.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"

namespace lumaro {

static const AddStage roosters("roosters", [](Stage& stage) {
  UseTexts({"texts"});
  auto button = [](const char* name) {
    return Concat(R"({"name": ")", name, R"(", "use": "widgets/PaperButton", "set": {"Face": {"text": ")", name,
                  R"("}, "UIButton": {"rooster": "@)", name,
                  R"(/Rooster"}}, "children": [{"name": "Rooster", "use": "widgets/Rooster"}]})");
  };
  SceneObject& page = ShowWidgets(stage, Concat(button("Songs"), ",", button("Emojis"), ",", button("Friends")));
  auto *songs = PartOf<UIButton>(page, "Songs"), *emojis = PartOf<UIButton>(page, "Emojis"),
       *friends = PartOf<UIButton>(page, "Friends");
  auto crows = [](UIButton* on) {
    std::string marks;
    for (const SwayText* mark : FindInChildren(*on->Owner(), "Rooster")->GetComponentsInChildren<SwayText>())
      marks += Concat(marks.empty() ? "" : " ", mark->Text());
    return marks;
  };
  stage.Expect("they begin hidden", [=] { return crows(songs).empty(); });
  stage.Step("things happen", [=] {
    songs->EnableNewRooster(true, 12);
    emojis->EnableNewRooster(true);
    friends->EnableAlertRooster(true);
  });
  stage.Expect(
      "each tells its own", [=] { return crows(songs) == "12" && crows(emojis) == "New" && crows(friends) == "!"; });
  stage.Step("no alerts any more", [=] {
    for (UIButton* each : {songs, friends}) each->EnableAlertRooster(false);
  });
  stage.Expect(
      "what is new stays, with the last count", [=] { return crows(songs) == "New" && crows(friends).empty(); });
});

static const AddStage rank("rank badge", [](Stage& stage) {
  static Static<DrovikRoot> root;
  UseTexts({});
  UiFeature::RegisterTypes();
  stage.Services().Bind<config::GameConfig>().FromInstance(NewDatabase<config::GameConfig>(*root));
  stage.Services().Bind<GradingClientSystem>();
  SceneObject* page = &ShowWidgets(stage, R"({"name": "Badge", "use": "Managed/RankBadge"},
      {"name": "Number", "use": "widgets/LabelText", "components": [{"type": "BadgeElement", "fields": {"badgeNumberLabel": "@Number"}}]})");
  auto badge = New<config::BadgeTemplate>(*root);
  auto layout = New<config::BadgeVisualLayout>(*root);
  auto scheme = New<config::BadgeColourScheme>(*root);
  layout->id = scheme->id = 1;
  layout->innerTop = layout->innerBottom = layout->outer = true;
  scheme->tint1 = -1;
  scheme->tint2 = static_cast<int>(0xf0a03cff);
  auto show = [=](int number) {
    badge->BadgeNumber = number;
    badge->set_VisualLayout(layout.get());
    badge->set_ColourScheme(scheme.get());
    for (const char* name : {"Badge", "Number"}) PartOf<BadgeElement>(*page, name)->Setup(badge.get());
  };
  auto has = [=](const char* part) { return FindInChildren(*page, part)->ActiveSelf(); };
  stage.Step("rank 12", [=] { show(12); });
  stage.Expect(
      "with its own ornaments",
      [=] { return PartOf<SwayText>(*page, "Rank")->Text() == "12" && has("InnerTop") && !has("InnerLeft"); }, 0.1f);
  stage.Expect("or as a number alone", [=] { return PartOf<SwayText>(*page, "Number")->Text() == "12"; });
  stage.Step("no rank", [=] { show(0); });
  stage.Expect("shows nothing", [=] { return !has("Rank") && !has("InnerTop"); }, 0.1f);
});

}  // namespace lumaro
