#include "game/devtools/qa/progress/QAOverlayCosmeticsItemElement.h"

#include "core/collections/ListQueries.h"
#include "logic/cosmetics/UserCosmetics.h"

namespace lumaro {

void QAOverlayCosmeticsItemElement::Build(PanelRows rows) {
  titleText = rows.Heading("");
  cheatValuesDropdown = rows.Choice();
  rows.Buttons({{"Unlock it", {this, &QAOverlayCosmeticsItemElement::HandleCheatGiveSelected}},
                {"Unlock all", {this, &QAOverlayCosmeticsItemElement::HandleCheatGiveAllSelected}}});
}

template <class Collection>
std::vector<QAOverlayCosmeticsItemElement::Item> QAOverlayCosmeticsItemElement::GenerateItemList(
    Collection& collection) {
  std::vector<Item> items;
  for (const auto& row : collection.Content())
    if (!collection.IsUnlocked(row.id)) items.push_back({row.id, row.idLabel});
  return items;
}

void QAOverlayCosmeticsItemElement::Setup(CheatType kind) {
  cheatType = kind;
  if (kind == CheatType::UnlockCallingCard) itemList = GenerateItemList(*userCallingCards);
  if (kind == CheatType::UnlockProfileIcon) itemList = GenerateItemList(*userProfileIcons);
  if (kind == CheatType::UnlockTrackSkin) itemList = GenerateItemList(*userTrackSkins);
  if (kind == CheatType::UnlockEmoji) itemList = GenerateItemList(*userEmojis);
  if (!cheatValuesDropdown) return;  // Build has not been called yet
  std::vector<std::string> labels;
  for (const Item& item : itemList) labels.push_back(item.label);
  ShowOptions(*cheatValuesDropdown, std::move(labels));
  titleText->SetText(EnumName(kind));
}

void QAOverlayCosmeticsItemElement::Give(const Item& item) { Cheat(cheatType, 0, 0, {}, item.id); }

void QAOverlayCosmeticsItemElement::HandleCheatGiveSelected() {
  const int chosen = cheatValuesDropdown->Value();
  if (chosen < static_cast<int>(itemList.size())) Give(itemList.at(chosen));
  Setup(cheatType);
}

void QAOverlayCosmeticsItemElement::HandleCheatGiveAllSelected() {
  const std::vector<Item> missing = itemList;
  for (const Item& item : missing) Give(item);
  Setup(cheatType);
}

}  // namespace lumaro
