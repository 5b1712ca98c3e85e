#include "art/SongArt.h"
#include "engine/assets/SceneManager.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/props/SceneMotion.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/toolkit/BundleLoadingScreen.h"
#include "game/componentlibrary/toolkit/MomentumList.h"
#include "game/componentlibrary/toolkit/QVRootUI.h"
#include "game/componentlibrary/toolkit/QVUIDialogs.h"
#include "game/componentlibrary/toolkit/QVUITransitions.h"
#include "game/componentlibrary/toolkit/QVUIWorldTracker.h"
#include "game/componentlibrary/toolkit/ToolkitFeature.h"
#include "game/text/SwayText.h"

namespace lumaro {

namespace {

void ProvideToolkit() {
  UseTexts({});
  UseWidgets();
  ToolkitFeature::RegisterTypes();
}

constexpr const char* kRoot =
    R"({"name": "Root", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
  "components": [{"type": "QVRootUI"}, {"type": "QVUIDialogs", "fields": {"background": "@Shade", "backgroundBtn": "@Shade"}}],
  "children": [{"name": "Events", "components": [{"type": "EventSystem"}]},
    {"name": "Shade", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
     "components": [{"type": "Image", "fields": {"color": "#00000099"}}, {"type": "CanvasGroup"}, {"type": "Button"}]}]})";

constexpr const char* kNote =
    R"({"use": "widgets/Sheet", "rect": {"sizeDelta": [800, 300], "anchoredPosition": [0, 400, 0]},
  "children": [{"name": "Words", "use": "widgets/HeadText"}]})";

// A dialog with its own animations for opening and closing.
constexpr const char* kSlidingNote =
    R"({"use": "widgets/Sheet", "rect": {"sizeDelta": [800, 300], "anchoredPosition": [0, -300, 0]}, "components": [
    {"type": "BaseDialog", "fields": {"QueueBehaviour": "QueueShowCurrent", "TransitionInAnim_New": "@In", "TransitionOutAnim_New": "@Out"}}],
  "children": [{"name": "Words", "use": "widgets/HeadText", "set": {"SwayText": {"text": "BaseDialog"}}},
    {"name": "In", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
      {"Target": "@.", "Duration": 0.4, "actions": [{"type": "UIAnimFlyAction", "fields": {"Travel": "Right", "Ease": {"Ease": "OutCubic"}}}]}]}}]},
    {"name": "Out", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
      {"Target": "@.", "Duration": 0.4, "actions": [{"type": "UIAnimFlyAction", "fields": {"Direction": "OutTo", "Travel": "Left", "Ease": {"Ease": "InCubic"}}}]}]}}]}]})";

// A transition whose animation closes a curtain and opens it again.
constexpr const char* kCurtain =
    R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "QVUIAnimationTransition"},
    {"type": "FlowMotion", "fields": {"Settings": {"OnSequenceComplete": [{"target": "@.", "method": "OnFadedOut"}]}, "Steps": [
      {"Target": "@Left", "Duration": 0.5, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [-600, 0, 0]}}]},
      {"Target": "@Right", "Flow": "Join", "Duration": 0.5, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [600, 0, 0]}}]},
      {"Duration": 0.4, "actions": [{"type": "UIAnimEventAction", "fields": {"EventStyle": "CustomTargetEvent", "Event": [{"target": "@.", "method": "OnFadedIn"}]}}]},
      {"Target": "@Left", "Duration": 0.5, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Direction": "OutTo", "Movement": [-600, 0, 0]}}]},
      {"Target": "@Right", "Flow": "Join", "Duration": 0.5, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Direction": "OutTo", "Movement": [600, 0, 0]}}]}]}}],
  "children": [
    {"name": "Left", "rect": {"anchorMin": [0, 0], "anchorMax": [0.5, 1], "sizeDelta": [0, 0]}, "components": [{"type": "Image", "fields": {"color": "#7A2F4AFF"}}]},
    {"name": "Right", "rect": {"anchorMin": [0.5, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "Image", "fields": {"color": "#8C3A55FF"}}]}]})";

const AddStage toolkitRoot("toolkit root", [](Stage& stage) {
  ProvideToolkit();
  ObjectTemplate::Provide("stages/root", kRoot);
  ObjectTemplate::Provide("stages/note", kNote);
  ObjectTemplate::Provide("stages/sliding note", kSlidingNote);
  ObjectTemplate::Provide("stages/curtain", kCurtain);
  DestroyImmediate(EventSystem::Current()->Owner());  // QVRootUI has its own EventSystem
  auto* root = stage.Show("stages/root")->GetComponent<QVRootUI>();
  auto open = [root](const char* words) {
    PartOf<SwayText>(*root->AddDialogPrefab(Resources::Load<SceneObject>("stages/note")), "Words")->SetText(words);
  };
  auto reads = [root](const char* words) {
    const Ref<QVBaseDialog>& current = root->Dialogs().CurrentDialog();
    return current && PartOf<SwayText>(*current->Owner(), "Words")->Text() == words;
  };

  stage.Step("a dialog", [=] { open("The first"); });
  stage.Step("another in its place", [=] { open("The second"); });
  stage.Tap(FindInChildren(*root->Owner(), "Shade"));
  stage.Expect("the first is back", [=] { return reads("The first"); }, /*withinSeconds=*/0.2f);
  stage.Step("a BaseDialog", [=] { root->AddDialogPrefab(Resources::Load<SceneObject>("stages/sliding note")); });
  stage.Wait(0.6f);
  stage.Step("closes", [=] { root->Dialogs().CurrentDialog()->Close(); });
  stage.Expect("the first is back", [=] { return reads("The first"); }, /*withinSeconds=*/0.6f);
  stage.Step("a QVUIDefaultTransition", [=] {
    root->Transitions().Show();
    root->Transitions().SetText("One moment");
  });
  stage.Expect("covers all", [=] { return root->Transitions().State() == QVUITranstionState::FadedIn; }, 1);
  stage.Step("let go", [=] { root->Transitions().ReleaseAllLocks(); });
  stage.Expect("touches are heard again", [=] { return !root->InteractionLocked(); }, 1);
  stage.Step("a QVUIAnimationTransition", [=] {
    root->Transitions().RegisterTransitionType(
        Resources::Load<SceneObject>("stages/curtain")->GetComponent<QVUITransition>(), "curtain");
    root->Transitions().Show("curtain");
  });
  stage.Expect("the curtain is closed", [=] { return root->Transitions().State() == QVUITranstionState::FadedIn; }, 1);
  stage.Expect("and open again", [=] { return !root->InteractionLocked(); }, 1.5f);
});

// A moon in the scene, which moves up and down.
constexpr const char* kMoon =
    R"({"components": [{"type": "SpriteRenderer", "fields": {"sprite": "Disc", "materials": ["TwoColoursMaterial"], "tint": "#FFF2D0FF"}}, {"type": "BobMotion", "fields": {"Height": 1}}]})";

constexpr const char* kMoonName =
    R"({"use": "widgets/HeadText", "rect": {"sizeDelta": [600, 80]}, "set": {"SwayText": {"text": "QVUIWorldTracker", "alignment": "Center"}}, "components": [{"type": "QVUIWorldTracker"}]})";

constexpr const char* kGoes =
    R"({"use": "widgets/PaperButton", "rect": {"sizeDelta": [800, 132], "anchoredPosition": [0, -400, 0]}, "set": {"Face": {"text": "Goes with its scene"}}})";

constexpr const char* kStays =
    R"({"use": "widgets/PaperButton", "rect": {"sizeDelta": [800, 132], "anchoredPosition": [0, -580, 0]}, "set": {"Face": {"text": "QVUISceneLoadPersisted"}},
  "components": [{"type": "QVUISceneLoadPersisted"}]})";

const AddStage toolkitHud("toolkit hud", [](Stage& stage) {
  ProvideToolkit();
  ProvideSongArt();
  RegisterComponents<BobMotion>();
  for (const auto& [name, text] :
       {std::pair("root", kRoot), {"moon", kMoon}, {"moon name", kMoonName}, {"goes", kGoes}, {"stays", kStays}})
    ObjectTemplate::Provide(Concat("stages/", name), text);
  auto load = [](const char* name) { return Resources::Load<SceneObject>(Concat("stages/", name)); };
  DestroyImmediate(EventSystem::Current()->Owner());  // QVRootUI has its own EventSystem
  auto* root = stage.Show("stages/root")->GetComponent<QVRootUI>();
  const Ref<SceneObject> moon = Instantiate(*load("moon"));
  const Ref<SceneObject> name = root->AddPrefabToHud(load("moon name"));
  name->GetComponent<QVUIWorldTracker>()->Track(moon->Transform(), /*screenOffset=*/{0, 160}, /*worldOffset=*/{});
  const Ref<SceneObject> goes = root->AddPrefabToHud(load("goes")), stays = root->AddPrefabToHud(load("stays"));

  stage.Wait(1);
  stage.Step("a scene is unloaded", [] { SceneManager::SceneUnloaded().Dispatch(SceneManager::ActiveScene()); });
  stage.Expect("only one of them is left", [=] { return stays && !goes; }, /*withinSeconds=*/0.1f);
});

constexpr const char* kBundles =
    R"("use": "widgets/Sheet", "set": {"VerticalLayoutGroup": {"alignment": [0.5, 0.5]}}, "components": [{"type": "BundleLoadingScreen", "fields": {"progressText": "@Count", "progressFill": "@Bar", "loadingCompleteObj": "@Done"}}],
  "children": [{"name": "Count", "use": "widgets/HeadText"},
    {"name": "Bar", "rect": {}, "components": [{"type": "Image", "fields": {"type": "Filled", "fillMethod": "Horizontal"}},
      {"type": "LayoutElement", "fields": {"preferredHeight": 28}}]},
    {"name": "Done", "use": "widgets/BodyText", "set": {"SwayText": {"text": "All here"}}}])";

constexpr const char* kMomentum =
    R"("components": [{"type": "RectMask"}, {"type": "Image", "fields": {"color": "#00000033"}},
    {"type": "MomentumListScrollRect", "fields": {"content": "@Rows", "horizontal": false}},
    {"type": "MomentumListElement", "fields": {"elementPrefab": "@Rows/Item", "gapPrefab": "@Rows/Gap", "scrollRect": "@."}}],
  "children": [{"name": "Rows", "rect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]},
    "components": [{"type": "VerticalLayoutGroup", "fields": {"expandWidth": true}}, {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}],
    "children": [{"name": "Item", "use": "widgets/Row", "set": {"Face": {"text": "A row"}}, "components": [{"type": "MomentumListItemElement"}]},
      {"name": "Gap", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"preferredHeight": 20}},
        {"type": "MomentumListGapElement", "fields": {"layoutElement": "@Rows/Gap"}}]}]}])";

const AddStage toolkitElements("toolkit elements", [](Stage& stage) {
  UseTexts({});
  SceneObject& page =
      ShowExhibits(stage, {{"BundleLoadingScreen", kBundles}, {"MomentumListElement", kMomentum}}, /*height=*/1000);
  auto* screen = PartOf<BundleLoadingScreen>(page, "BundleLoadingScreen");
  auto shows = [count = PartOf<SwayText>(page, "Count"), bar = PartOf<Image>(page, "Bar")](
                   const char* text, float share) { return count->Text() == text && bar->FillAmount() == share; };
  auto* list = PartOf<MomentumListElement>(page, "MomentumListElement");

  stage.Expect("begins empty", [=] { return shows("0/0", 0); });
  stage.Step("one of four", [=] {
    screen->Initialise(4);
    screen->SetProgress(1);
  });
  stage.Expect("a quarter", [=] { return shows("1/4", 0.25f); });
  stage.Step("more than were announced", [=] {
    screen->SetProgress(5);
    screen->SetComplete();
  });
  stage.Expect("a full bar", [=] { return shows("5/4", 1); });
  stage.Drag(list->Owner(), {0, 60});
  stage.Expect("the gaps below the finger have opened", [=] {
    return list->Gaps().front()->Height() == 20 && list->Gaps().back()->Height() == 100;
  });
});

}  // namespace

}  // namespace lumaro
