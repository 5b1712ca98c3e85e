#pragma once
#include "game/ui/UIElement.h"
#include "model/config/boxes.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class CaseElement;
class CaseUnlockDetailsElement;
class EngineFactory;
class ScreenManager;
namespace logic {
class CasesSystem;
}

// Lists the player's cases. Cases that take cards now come first. The others follow under the venue at which they take
// cards again. A tap on a case opens CaseSongInfoDialog. Template: Managed/CaseInventoryList.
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
  Ref<SceneObject> nothingLeft;  // shown when no case has any songs left
  std::vector<Ref<SceneObject>> entries;

 public:
  using Self = CaseInventoryList;
  using Authored = Fields<UIElement, &Self::scrollView, &Self::elementPrefab, &Self::gridPrefab,
                          &Self::unlocksRowPrefab, &Self::nothingLeft>;
};

}  // namespace lumaro
