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
class FlowMultiToggle;
class ScreenManager;
class UserRoostersClient;

// One thing to wear, in a section. Its picture is put in by the section.
class CosmeticElement final : public UIElement {
 public:
  void ShowState(bool isLocked, bool isNew, bool isChosen);

 private:
  Ref<FlowMultiToggle> state;

 public:
  using Authored = Fields<UIElement, &CosmeticElement::state>;
};

// A section of the customisations: all that can be had of one kind of cosmetic, in groups under their titles, with what
// is locked, new and worn. Each kind says what there is, how it looks and what a tap does.
class CosmeticElements : public UIElement {
 public:
  void TransitionIn();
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
  virtual void Dress(CosmeticElement& element, Id id) = 0;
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

  std::vector<Group> shownGroups;
  std::vector<Item> items;
  std::vector<std::pair<Ref<Face>, Ref<SceneObject>>> headersAndGrids;  // of the groups shown

 public:
  using Authored = Fields<UIElement, &CosmeticElements::headerPrefab, &CosmeticElements::gridPrefab,
                          &CosmeticElements::elementPrefab>;
};

}  // namespace lumaro
