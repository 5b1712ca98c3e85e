#include "game/frontend/profile/customisations/CosmeticElements.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/EngineObject.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/onboarding.h"

namespace lumaro {

void CosmeticElement::ShowState(bool isLocked, bool isNew, bool isChosen) {
  state->SetStateActive("locked", isLocked);
  state->SetStateActive("new", isNew);
  state->SetStateActive("active", isChosen);
}

Task<> CosmeticElement::PlayUnlock() {
  co_await unlockAnimation->PlayCoroutine();
  state->SetStateActive("locked", false);
  unlockAnimation->RestoreToOriginalState();
}

void CosmeticElements::TransitionIn(const CosmeticSetupOptions& options) {
  setupOptions = options;
  Owner()->SetActive(true);
  std::vector<Group> groups = FindAll(Groups(), [](const Group& group) { return !group.items.empty(); });
  // The code includes the season levels on the banners.
  if (!featureFlags->CosmeticsRefreshHashCodeEnabled() || groups != shownGroups ||
      Collection().HashCode() != shownHashCode) {
    Clear();
    shownGroups = std::move(groups);
    for (const Group& group : shownGroups) AddGroup(group);
  }
  UpdateSpawnedElements();
}

void CosmeticElements::TransitionOut() {
  if (CleansUp()) Clear();
  Owner()->SetActive(false);
}

void CosmeticElements::Clear() {
  for (const auto& [header, grid] : std::exchange(headersAndGrids, {})) {
    Destroy(header->Owner());
    Destroy(grid);
  }
  items.clear();
  shownGroups.clear();
}

void CosmeticElements::AddGroup(const Group& group) {
  const Ref<Transform> parent = headerPrefab->Placement()->Parent();
  Face* header = engineFactory->InstantiateFromPrefab(HeaderPrefabFor(group.id), parent);
  header->Owner()->SetActive(true);
  header->SetText(group.title);
  DressHeader(*header->Owner(), group.id, /*isFirst=*/headersAndGrids.empty());
  SceneObject* grid = engineFactory->InstantiateFromPrefab(gridPrefab, parent);
  grid->SetActive(true);
  headersAndGrids.emplace_back(header, grid);
  for (Id id : group.items) {
    CosmeticElement* element = engineFactory->InstantiateFromPrefab(elementPrefab, grid->Transform());
    element->Owner()->SetActive(true);
    element->GetComponent<UIButton>()->AddListener({this, [this, id, groupId = group.id] { OnTapped(id, groupId); }});
    Dress(*element, id, group.id);
    items.push_back({id, group.id, element});
  }
}

void CosmeticElements::UpdateSpawnedElements() {
  logic::CosmeticCollection& collection = Collection();
  shownHashCode = collection.HashCode();  // also after a choice, which needs no new items
  for (const Item& item : items) {
    const bool isOwned = item.id != setupOptions.Unlocked && collection.IsUnlocked(item.id);
    const bool isNew = isOwned && roostersClient->Contains(collection.GetNewRoosterQueryFor(item.id));
    item.element->ShowState(!isOwned && !setupOptions.ForceShowAsUnlocked, isNew, IsChosen(item.id, item.group));
  }
  for (std::size_t i = 0; i < shownGroups.size(); ++i) {
    const int owned = NumberOf(shownGroups[i].items, [&](Id id) { return collection.IsUnlocked(id); });
    headersAndGrids[i].first->SetDetail(Concat(owned, " / ", shownGroups[i].items.size()));
  }
}

void CosmeticElements::OnTapped(Id id, Id group) {
  if (!setupOptions.SendSelectionAuditOnClick) return;
  if (!Collection().IsUnlocked(id)) return OnLockedTapped(id, group);
  Choose(id, group);
  UpdateSpawnedElements();
}

void CosmeticElements::OnLockedTapped(Id id, Id) {
  if (auto* action = As<config::ShowTutorialPopupAction>(LockedBubble()))
    runner->StartCoroutine(ShowBubble(action, GetElement(id)));
}

Task<> CosmeticElements::ShowBubble(Ptr<config::ShowTutorialPopupAction> action, Ref<CosmeticElement> target) {
  const Ref<TutorialPopupBubbleUi> bubble =
      co_await engineFactory->InstantiateOnDialogLayer<TutorialPopupBubbleUi>(action->prefab());
  if (!bubble) co_return;
  bubble->Setup(action);
  if (target) bubble->Track(*As<RectTransform>(target->Placement()));
  bubble->SetDestroyOnTransitionOut(true);
  bubble->Enter();
}

int CosmeticElements::NewCount() { return roostersClient->SearchCount(Collection().GetAnyNewRoosterWildcardQuery()); }
void CosmeticElements::MarkRoostersSeen() { roostersClient->SetSeen(Collection().GetAnyNewRoosterWildcardQuery()); }

CosmeticElement* CosmeticElements::GetElement(std::uint32_t id) const {
  auto found = std::ranges::find(items, id, &Item::id);
  return found == items.end() ? nullptr : found->element.get();
}

Task<> CosmeticElements::ScrollTabToBottom() {
  if (auto* view = GetComponent<ScrollView>()) co_await SmoothScrollToEnd(view);
}

}  // namespace lumaro
