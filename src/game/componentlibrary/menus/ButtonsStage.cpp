#include "art/SongArt.h"
#include "game/componentlibrary/menus/UIButtonText.h"
#include "game/componentlibrary/menus/UIToggle.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/TimeElementIndividualLabels.h"

namespace lumaro {

static const AddStage buttons("buttons for templates", [](Stage& stage) {
  UseTexts({"widgets"});
  ProvideSongArt();
  SceneObject& page = ShowExhibits(
      stage,
      {{"UIButtonText",
        R"("components": [{"type": "Surface", "fields": {"kind": "Raised"}}, {"type": "UIInteractionComponent"},
          {"type": "UIButtonText", "fields": {"inputComponent": "@.", "textObject": "@Text"}}],
        "children": [{"name": "Text", "use": "widgets/LabelText", "set": {"SwayText": {"alignment": "Center", "text": "Tap me"}},
          "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}}])"},
       {"UIButtonImage",
        R"("components": [{"type": "Surface", "fields": {"kind": "Raised"}}, {"type": "UIInteractionComponent"},
          {"type": "UIButtonImage", "fields": {"inputComponent": "@.", "imageObject": "@Picture", "imageSprite": "SoftDisc"}}],
        "children": [{"name": "Picture", "rect": {"sizeDelta": [132, 132]}, "components": [{"type": "Image", "fields": {"color": "#FFD887FF"}}]}])"},
       {"UIToggle",
        R"("components": [{"type": "Surface", "fields": {"kind": "Groove"}}, {"type": "UIInteractionComponent"},
          {"type": "UIToggle", "fields": {"inputComponent": "@.", "toggle": "@State"}}],
        "children": [{"name": "State", "components": [{"type": "FlowToggle", "fields": {"activeWhileOn": ["@On"], "activeWhileOff": ["@Off"]}}]},
          {"name": "On", "use": "widgets/Medal", "set": {"Face": {"sign": "Note"}}}, {"name": "Off", "use": "widgets/Chip", "set": {"Face": {"text": "Off"}}}])"},
       {"TimeElementIndividualLabels",
        R"("components": [{"type": "TimeElementIndividualLabels", "fields": {"hoursLabel": "@Hours", "minutesLabel": "@Minutes"}}],
        "children": [{"name": "Hours", "use": "widgets/HeroText", "rect": {"sizeDelta": [200, 150], "anchoredPosition": [-100, 0, 0]}},
          {"name": "Minutes", "use": "widgets/HeadText", "rect": {"sizeDelta": [200, 80], "anchoredPosition": [100, 0, 0]}, "set": {"SwayText": {"localisedKey": "time-element-m"}}}])"}},
      /*height=*/180);
  auto* thanks = PartOf<UIButtonText>(page, "UIButtonText");
  thanks->AddListener({thanks, [thanks] { thanks->SetText("Thank you"); }});
  auto* toggle = PartOf<UIToggle>(page, "UIToggle");
  auto* left = PartOf<TimeElementIndividualLabels>(page, "TimeElementIndividualLabels");
  auto reads = [&page](const char* label, const char* text) { return PartOf<SwayText>(page, label)->Text() == text; };

  stage.Step("two hours and 14 minutes are left", [=] { left->UpdateTime(TimeSpan::FromMinutes(134)); });
  stage.Expect("each has its label", [=] { return reads("Hours", "2") && reads("Minutes", "14 min"); });
  stage.Tap(*thanks);
  stage.Expect(
      "the button says thank you", [=] { return thanks->GetComponentInChildren<SwayText>()->Text() == "Thank you"; });
  stage.Tap(*toggle);
  stage.Expect(
      "the toggle is on", [=, &page] { return toggle->IsOn() && FindInChildren(page, "On")->ActiveSelf(); },
      /*withinSeconds=*/0.2f);
});

}  // namespace lumaro
