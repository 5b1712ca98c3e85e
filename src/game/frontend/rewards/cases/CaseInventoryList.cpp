/*
 * Setup rebuilds the whole list: it asks CasesSystem about each configured case, separates the
 * cases that take cards now from those that wait for a milestone, and then creates the rows from
 * prefabs. AddRow records each row in entries, so that the next Setup can destroy it and the
 * notice for an empty list knows whether there is anything to show.
 */
#include "game/frontend/rewards/cases/CaseInventoryList.h"

#include "engine/ui/ScrollView.h"
#include "game/frontend/rewards/cases/CaseElement.h"
#include "game/frontend/rewards/cases/CaseSongInfoDialog.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

struct LockedCases {
  logic::VenueUnlockInfo unlocksAt;
  std::vector<config::CaseTemplate*> cases;
};

void AddToGroup(std::vector<LockedCases>& groups, const logic::VenueUnlockInfo& unlocksAt,
                config::CaseTemplate* which) {
  // The milestone alone decides which cases share a header.
  const auto group = std::ranges::find_if(
      groups, [&](const LockedCases& each) { return each.unlocksAt.Milestone == unlocksAt.Milestone; });
  if (group == groups.end()) groups.push_back({unlocksAt, {which}});
  else group->cases.push_back(which);
}

}  // namespace

void CaseInventoryList::Setup() {
  for (const Ref<SceneObject>& entry : std::exchange(entries, {})) Destroy(entry);
  std::vector<config::CaseTemplate*> casesCanAddTo;
  std::vector<LockedCases> casesCannotAddTo;
  // Without CaseSettings this walks casesCanAddTo itself, which is still empty, so the body that
  // appends to it does not run.
  for (config::CaseTemplate* which :
       gameConfig->CaseSettings ? gameConfig->CaseSettings->allCardBoxes() : casesCanAddTo) {
    const auto* songs = casesSystem->GetOrCreateUnlockData(which);
    if (!songs) continue;
    // A case that takes no cards now and has no locked song ahead gets into neither list and is
    // not shown.
    if (songs->CaseStateForUI == logic::CasesSystem::CaseStateUI::CanAdd) casesCanAddTo.push_back(which);
    else if (songs->FirstLockedSongAvailableForUI)
      AddToGroup(casesCannotAddTo, *songs->FirstLockedSongAvailableForUI, which);
  }
  SortStable(casesCannotAddTo, [](const LockedCases& a, const LockedCases& b) {
    return a.unlocksAt.StarsRequired <=> b.unlocksAt.StarsRequired;
  });

  AddCases(casesCanAddTo);
  for (const LockedCases& group : casesCannotAddTo) {
    AddRow(unlocksRowPrefab)->Setup(group.unlocksAt);
    AddCases(group.cases);
  }
  nothingLeft->SetActive(entries.empty());
}

template <class T>
T* CaseInventoryList::AddRow(const Ref<T>& prefab) {
  // The copy goes under the same parent as the prefab. It is activated explicitly, because a copy
  // of an inactive prefab would stay hidden.
  T* row = engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent());
  row->Owner()->SetActive(true);
  entries.push_back(row->Owner());
  return row;
}

void CaseInventoryList::AddCases(const std::vector<config::CaseTemplate*>& cases) {
  // An empty grid would also count as an entry and keep nothingLeft hidden.
  if (cases.empty()) return;
  RectTransform* grid = AddRow(gridPrefab);
  for (config::CaseTemplate* which : cases) {
    CaseElement* element = engineFactory->InstantiateFromPrefab(elementPrefab, grid);
    element->Owner()->SetActive(true);
    element->Setup(*which);
    element->GetComponent<UIButton>()->AddListener(
        {this, [this, which = Ptr(which)] {
           screenManager->RequestScreen<CaseSongInfoDialog>(
               {this, [which](CaseSongInfoDialog* dialog) {
                  if (!dialog) return;
                  dialog->Setup(which);
                  dialog->Enter();
                }});
         }});
  }
}

void CaseInventoryList::ScrollToTop() { scrollView->SetNormalizedPosition({0, 1}); }

}  // namespace lumaro
