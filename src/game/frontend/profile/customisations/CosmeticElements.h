#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class Face;
class FlowMotion;
class FlowMultiToggle;
class ScreenManager;
class UserRoostersClient;

// One cosmetic item in a section. The section sets its picture.
class CosmeticElement final : public UIElement {
 public:
  void ShowState(bool isLocked, bool isNew, bool isChosen);
  Task<> PlayUnlock();  // animates the change from locked to owned

 private:
  Ref<FlowMultiToggle> state;
  Ref<FlowMotion> unlockAnimation;

 public:
  using Authored = Fields<UIElement, &CosmeticElement::state, &CosmeticElement::unlockAnimation>;
};

// Options for a section. A reward dialog uses them to present a new item. `Unlocked` is the item's id: the section
// shows it as locked until PlayUnlock() is called. Without `SendSelectionAuditOnClick`, taps do nothing. With
// `ForceShowAsUnlocked`, items that the player does not own look like owned ones.
struct CosmeticSetupOptions {
  std::uint32_t Unlocked = 0;  // 0: no item
  bool SendSelectionAuditOnClick = true;
  bool ForceShowAsUnlocked = false;
};

// Base class for one section of the customisations screen. It lists all items of one kind of cosmetic in groups, and
// marks which are locked, new or selected. Derived classes provide the items, their pictures, and what a tap does.
class CosmeticElements : public UIElement {
 public:
  void TransitionIn(const CosmeticSetupOptions& options = {});
  void TransitionOut();
  void UpdateSpawnedElements();
  int NewCount();
  virtual void MarkRoostersSeen();
  CosmeticElement* GetElement(std::uint32_t id) const;
  Task<> ScrollTabToBottom();

 protected:
  using Id = std::uint32_t;
  struct Group {
    Id id = 0;  // the id of a cosmetic set or a genre
    std::string title;
    std::vector<Id> items{};

    bool operator==(const Group&) const = default;
  };

  virtual logic::CosmeticCollection& Collection() = 0;
  virtual std::vector<Group> Groups() = 0;
  virtual void Dress(CosmeticElement& element, Id id, Id group) = 0;
  virtual const Ref<Face>& HeaderPrefabFor(Id group) const { return headerPrefab; }
  virtual void DressHeader(SceneObject& header, Id group, bool isFirst) {}
  virtual bool IsChosen(Id id, Id group) = 0;
  virtual void Choose(Id id, Id group) = 0;
  virtual void OnLockedTapped(Id id, Id group);
  // A bubble that says how to get locked items.
  virtual Ptr<config::BaseActionTemplate> LockedBubble() const { return nullptr; }
  virtual bool CleansUp() const = 0;  // whether the pictures are released when the section closes

  Inject<ScreenManager> screenManager;
  Inject<UserRoostersClient> roostersClient;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;

 private:
  struct Item {
    Id id, group;
    Ref<CosmeticElement> element;
  };

  void Clear();
  void AddGroup(const Group& group);
  void OnTapped(Id id, Id group);
  Task<> ShowBubble(Ptr<config::ShowTutorialPopupAction> action, Ref<CosmeticElement> target);

  Inject<ICoroutineRunner> runner;
  Inject<EngineFactory> engineFactory;

  Ref<Face> headerPrefab;
  Ref<SceneObject> gridPrefab;
  Ref<CosmeticElement> elementPrefab;

  CosmeticSetupOptions setupOptions;
  std::vector<Group> shownGroups;
  int shownHashCode = 0;  // of the collection, when the items were last updated
  std::vector<Item> items;
  std::vector<std::pair<Ref<Face>, Ref<SceneObject>>> headersAndGrids;  // of the groups that are shown

 public:
  using Authored = Fields<UIElement, &CosmeticElements::headerPrefab, &CosmeticElements::gridPrefab,
                          &CosmeticElements::elementPrefab>;
};

}  // namespace lumaro
