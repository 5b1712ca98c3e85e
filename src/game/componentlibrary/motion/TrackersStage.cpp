#include "art/SongArt.h"
#include "game/componentlibrary/testing/LibraryStages.h"

namespace lumaro {

namespace {

// A star in the scene. It flies to and fro, and leaves the screen at the top.
constexpr const char* kStar =
    R"({"transform": {"position": [-0.5, -1, 0], "scale": [0.5, 0.5, 1]}, "components": [
  {"type": "SpriteRenderer", "fields": {"sprite": "Star", "materials": ["TwoColoursMaterial"]}}, {"type": "FlowTransformProxy", "fields": {"identifier": "star"}},
  {"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopType": "Yoyo", "LoopCount": -1}},
    "Steps": [{"Target": "@.", "Duration": 2, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Direction": "OutTo", "Movement": [1, 9, 0]}}]}]}}]})";

// A name and a medal that follow the star, and a badge that follows a chip. The medal stays on the screen.
constexpr const char* kTrackers =
    R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "children": [
  {"name": "Name", "use": "widgets/LabelText", "rect": {"sizeDelta": [600, 80]}, "set": {"SwayText": {"text": "FlowTransformTracker", "alignment": "Center"}},
   "components": [{"type": "FlowTransformTracker", "fields": {"useProxyIdentifier": true, "proxyIdentifier": "star", "screenOffset": [0, 130]}}]},
  {"name": "Medal", "use": "widgets/Medal", "set": {"Face": {"sign": "Star"}}, "components": [{"type": "FlowTransformTracker",
    "fields": {"useProxyIdentifier": true, "proxyIdentifier": "star", "screenOffset": [0, -170], "keepOnScreen": true}}]},
  {"name": "Chip", "use": "widgets/CoinChip", "rect": {"anchoredPosition": [-200, -500, 0]}, "set": {"Face": {"text": "500"}}, "components": [
    {"type": "FlowTransformProxy", "fields": {"identifier": "chip"}}, {"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopType": "Yoyo", "LoopCount": -1}},
      "Steps": [{"Target": "@Chip", "Duration": 1.5, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Direction": "OutTo", "Movement": [400, 0, 0]}}]}]}}]},
  {"name": "Badge", "use": "widgets/Badge", "set": {"Face": {"text": "2"}}, "components": [{"type": "FlowTransformTracker",
    "fields": {"useProxyIdentifier": true, "proxyIdentifier": "chip", "screenOffset": [90, 40]}}]}]})";

}  // namespace

static const AddStage trackers("trackers for templates", [](Stage& stage) {
  UseTexts({});
  ProvideSongArt();
  UseWidgets();
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  ObjectTemplate::Provide("stages/flying star", kStar);
  ObjectTemplate::Provide("stages/trackers", kTrackers);
  const Transform* star = Instantiate(*Resources::Load<SceneObject>("stages/flying star"))->Transform();
  SceneObject* page = stage.Show("stages/trackers");
  // Positions are relative to the middle of the screen.
  auto placeOf = [page](const char* name) {
    return [place = FindInChildren(*page, name)->GetComponent<RectTransform>()] { return place->AnchoredPosition(); };
  };
  auto top = [screen = page->GetComponent<RectTransform>()] { return screen->Rect().height / 2; };
  const auto name = placeOf("Name"), medal = placeOf("Medal"), chip = placeOf("Chip"), badge = placeOf("Badge");

  stage.Expect("the star flies off the screen", [=] { return star->Position().y > 7; }, /*withinSeconds=*/2);
  stage.Expect("its name went with it, and the medal waits at the edge", [=] {
    return name().y > top() && std::abs(medal().y - (top() - 170)) < 1;
  });
  stage.Expect("the badge is on the chip", [=] { return (badge() - chip() - Vec2{90, 40}).Length() < 1; });
  stage.Expect("the star returns", [=] { return star->Position().y < 0; }, /*withinSeconds=*/3);
  stage.Expect("the medal has joined it", [=] { return std::abs(medal().y - (name().y - 300)) < 1; });
});

}  // namespace lumaro
