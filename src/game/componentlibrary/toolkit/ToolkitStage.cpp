#include "engine/ui/Image.h"
#include "game/componentlibrary/toolkit/BundleLoadingScreen.h"
#include "game/componentlibrary/toolkit/MomentumList.h"
#include "game/componentlibrary/toolkit/QVRootUI.h"
#include "game/componentlibrary/toolkit/QVUIDialogs.h"
#include "game/componentlibrary/toolkit/QVUITransitions.h"
#include "game/componentlibrary/toolkit/ToolkitFeature.h"
#include "game/text/SwayText.h"
#include "game/ui/testing/WidgetStages.h"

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

const AddStage toolkitRoot("toolkit root", [](Stage& stage) {
  ProvideToolkit();
  ObjectTemplate::Provide("stages/root", kRoot);
  ObjectTemplate::Provide("stages/note", kNote);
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
  stage.Step("a transition", [=] {
    root->Transitions().Show();
    root->Transitions().SetText("One moment");
  });
  stage.Expect("covers all", [=] { return root->Transitions().State() == QVUITranstionState::FadedIn; }, 1);
  stage.Step("let go", [=] { root->Transitions().ReleaseAllLocks(); });
  stage.Expect("touches are heard again", [=] { return !root->InteractionLocked(); }, 1);
});

constexpr const char* kBundles = R"({"name": "Bundles", "use": "widgets/Sheet", "components": [{"type": "CanvasGroup"},
    {"type": "BundleLoadingScreen", "fields": {"progressText": "@Bundles/Count", "progressFill": "@Bundles/Bar", "loadingCompleteObj": "@Bundles/Done"}}],
  "children": [{"name": "Count", "use": "widgets/HeadText"},
    {"name": "Bar", "rect": {}, "components": [{"type": "Image", "fields": {"type": "Filled", "fillMethod": "Horizontal"}},
      {"type": "LayoutElement", "fields": {"preferredHeight": 28}}]},
    {"name": "Done", "use": "widgets/BodyText", "set": {"SwayText": {"text": "All here"}}}]})";

const AddStage bundleLoading("bundle loading screen", [](Stage& stage) {
  ProvideToolkit();
  SceneObject& page = ShowWidgets(stage, kBundles);
  const Ref<BundleLoadingScreen> screen = PartOf<BundleLoadingScreen>(page, "Bundles");
  auto shows = [count = PartOf<SwayText>(page, "Count"), bar = PartOf<Image>(page, "Bar")](
                   const char* text, float share) { return count->Text() == text && bar->FillAmount() == share; };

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
  stage.Step("close", [=] { screen->Close(); });
  stage.Expect("has gone", [=] { return !screen; }, /*withinSeconds=*/0.5f);
});

constexpr const char* kMomentum = R"({"name": "List", "rect": {}, "components": [{"type": "RectMask"},
    {"type": "Image", "fields": {"color": "#00000033"}}, {"type": "LayoutElement", "fields": {"preferredWidth": 800, "preferredHeight": 1400}},
    {"type": "MomentumListScrollRect", "fields": {"content": "@List/Rows", "horizontal": false}},
    {"type": "MomentumListElement", "fields": {"elementPrefab": "@List/Rows/Item", "gapPrefab": "@List/Rows/Gap", "scrollRect": "@List"}}],
  "children": [{"name": "Rows", "rect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]},
    "components": [{"type": "VerticalLayoutGroup", "fields": {"expandWidth": true}}, {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}],
    "children": [{"name": "Item", "use": "widgets/Row", "components": [{"type": "MomentumListItemElement"}]},
      {"name": "Gap", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"preferredHeight": 20}},
        {"type": "MomentumListGapElement", "fields": {"layoutElement": "@List/Rows/Gap"}}]}]}]})";

const AddStage momentumList("momentum list", [](Stage& stage) {
  ProvideToolkit();
  auto* list = PartOf<MomentumListElement>(ShowWidgets(stage, kMomentum), "List");
  stage.Wait(0.1f);
  stage.Drag(list->Owner(), {0, 60});
  stage.Expect("the gaps below the finger have opened", [=] {
    return list->Gaps().front()->Height() == 20 && list->Gaps().back()->Height() == 100;
  });
});

}  // namespace

}  // namespace lumaro
