#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

namespace logic {
class UserCallingCards;
class UserEmojis;
class UserProfileIcons;
class UserTrackSkins;
}  // namespace logic

// Lists the cosmetic items of one kind that the player does not have. It can unlock one of them or all.
class QAOverlayCosmeticsItemElement final : public QAOverlayElement {
 public:
  void Setup(CheatType cheatType);  // the cheat that unlocks this kind; any other cheat leaves the list unchanged

 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { Setup(cheatType); }

 private:
  struct Item {
    std::uint32_t id = 0;
    std::string label;
  };
  template <class Collection> static std::vector<Item> GenerateItemList(Collection& collection);
  void Give(const Item& item);
  void HandleCheatGiveSelected();
  void HandleCheatGiveAllSelected();

  Inject<logic::UserCallingCards> userCallingCards;
  Inject<logic::UserEmojis> userEmojis;
  Inject<logic::UserProfileIcons> userProfileIcons;
  Inject<logic::UserTrackSkins> userTrackSkins;

  CheatType cheatType{};
  std::vector<Item> itemList;  // in the order of the list
  Ref<Label> titleText;
  Ref<Dropdown> cheatValuesDropdown;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
