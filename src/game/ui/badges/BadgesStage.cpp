#include "game/ui/UIButton.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

static const AddStage roosters("roosters", [](Stage& stage) {
  UseTexts({"texts"});
  auto button = [](const char* name) {
    return Concat(R"({"name": ")", name, R"(", "use": "widgets/PaperButton", "set": {"Face": {"text": ")", name, R"("}, "UIButton": {"rooster": "@)",
                  name, R"(/Rooster"}}, "children": [{"name": "Rooster", "use": "widgets/Rooster"}]})");
  };
  SceneObject& page = ShowWidgets(stage, Concat(button("Songs"), ",", button("Emojis"), ",", button("Friends")));
  auto *songs = PartOf<UIButton>(page, "Songs"), *emojis = PartOf<UIButton>(page, "Emojis"), *friends = PartOf<UIButton>(page, "Friends");
  auto crows = [](UIButton* on) {
    const SceneObject* badge = FindInChildren(*on->Owner(), "Badge");
    return badge->ActiveSelf() ? badge->GetComponent<Face>()->Text() : "";
  };
  stage.Expect("they begin hidden", [=] { return crows(songs).empty(); });
  stage.Step("things happen", [=] {
    songs->EnableNewRooster(true, 12);
    emojis->EnableNewRooster(true);
    friends->EnableAlertRooster(true);
  });
  stage.Expect("each tells its own", [=] { return crows(songs) == "12" && crows(emojis) == "New" && crows(friends) == "!"; });
  stage.Step("no alerts any more", [=] {
    for (UIButton* each : {songs, friends}) each->EnableAlertRooster(false);
  });
  stage.Expect("what is new stays, with the last count", [=] { return crows(songs) == "New" && crows(friends).empty(); });
});

}  // namespace lumaro
