#pragma once
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class CaseElement;
class CaseUnlockDetailsElement;
class EngineFactory;
class ScreenManager;
namespace logic {
class CasesSystem;
}

// The player's cases: first those that take cards now, then the others, under the place on the star road where they
// will again. A tap on one shows its songs. Template: Managed/CaseInventoryList.
class CaseInventoryList final : public UIElement {
 public:
  void Setup();
  void ScrollToTop();

 private:
  void AddCases(const std::vector<config::CaseTemplate*>& cases);
  template <class T> T* AddRow(const Ref<T>& prefab);

  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CasesSystem> casesSystem;
  Ref<ScrollView> scrollView;
  Ref<CaseElement> elementPrefab;
  Ref<RectTransform> gridPrefab;
  Ref<CaseUnlockDetailsElement> unlocksRowPrefab;
  Ref<SceneObject> nothingLeft;  // shown when no case has a song left
  std::vector<Ref<SceneObject>> entries;

 public:
  using Self = CaseInventoryList;
  using Authored = Fields<UIElement, &Self::scrollView, &Self::elementPrefab, &Self::gridPrefab,
                          &Self::unlocksRowPrefab, &Self::nothingLeft>;
};

}  // namespace lumaro
