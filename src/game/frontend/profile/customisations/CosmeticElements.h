#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "logic/cosmetics/CosmeticCollection.h"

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

// One cosmetic in a section. Its section puts in its picture.
class CosmeticElement final : public UIElement {
 public:
  void ShowState(bool isLocked, bool isNew, bool isChosen);
  Task<> PlayUnlock();  // from locked to owned

 private:
  Ref<FlowMultiToggle> state;
  Ref<FlowMotion> unlockAnimation;

 public:
  using Authored = Fields<UIElement, &CosmeticElement::state, &CosmeticElement::unlockAnimation>;
};

// How a section is shown. A reward dialog presents what the player has just unlocked: it is still shown as locked,
// until the dialog plays its PlayUnlock, and taps do nothing.
struct CosmeticSetupOptions {
  std::uint32_t Unlocked = 0;  // 0: none
  bool SendSelectionAuditOnClick = true;
};

// A section of the customisations: all that can be had of one kind of cosmetic, in groups under their titles, with what
// is locked, new and worn. Each kind says what there is, how it looks and what a tap does.
class CosmeticElements : public UIElement {
 public:
  void TransitionIn(const CosmeticSetupOptions& options = {});
  void TransitionOut();
  void UpdateSpawnedElements();
  int NewCount();
  void MarkRoostersSeen();
  CosmeticElement* GetElement(std::uint32_t id) const;
  Task<> ScrollTabToBottom();

 protected:
  using Id = std::uint32_t;
  struct Group {
    Id id = 0;  // of its set or genre
    std::string title;
    std::vector<Id> items{};

    bool operator==(const Group&) const = default;
  };

  virtual logic::CosmeticCollection& Collection() = 0;
  virtual std::vector<Group> Groups() = 0;
  virtual void Dress(CosmeticElement& element, Id id, Id group) = 0;
  virtual void DressHeader(SceneObject& header, Id group, bool isFirst) {}
  virtual bool IsChosen(Id id, Id group) = 0;
  virtual void Choose(Id id, Id group) = 0;
  virtual void OnLockedTapped(Id id, Id group);
  virtual Ptr<config::BaseActionTemplate> LockedBubble() const { return nullptr; }  // says where such things are won
  virtual bool CleansUp() const = 0;  // its pictures leave the memory with the player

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
  std::vector<Item> items;
  std::vector<std::pair<Ref<Face>, Ref<SceneObject>>> headersAndGrids;  // of the groups shown

 public:
  using Authored = Fields<UIElement, &CosmeticElements::headerPrefab, &CosmeticElements::gridPrefab,
                          &CosmeticElements::elementPrefab>;
};

}  // namespace lumaro
