#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// Functions for the kind of a box, and for what the player must do with its content. They return false for null.
struct GachaBoxTemplateLogicExtensions {
  using Box = config::GachaBoxTemplate;
  using BoxTO = model::GachaBoxTO;

  static bool TestIsCardBox(const Box* box) { return box && box->DropCards; }
  static bool TestIsWishlistBox(const Box* box) {
    return HasGroup(box, [](auto& group) { return group.LikedSongs; });
  }
  static bool TestIsDeluxeBox(const Box* box) {
    return HasGroup(box, [](auto& group) { return group.DeluxeSongs; });
  }
  static bool TestIsVenueBox(const Box* box) {
    return HasGroup(box, [](auto& group) { return !group.RecordBoxesInfo_id.empty(); });
  }
  static bool TestPicksFromCurrentVenue(const Box* box) {
    return HasGroup(box, [](auto& group) { return group.CurrentVenueSongs; });
  }
  static bool TestIsWishlistBox(const BoxTO* box) { return box && TestIsWishlistBox(box->box()); }
  static bool TestIsDeluxeBox(const BoxTO* box) { return box && TestIsDeluxeBox(box->box()); }
  static bool IsFilledWhenOpened(const Box* box) {
    return box && box->PopulationSetting == config::GachaBoxPopulationSettingType::WhenOpened;
  }

  static bool IsCardRewards(const BoxTO* box) {
    return box && box->cardSelection && !box->cardSelection->cardOptions.empty();
  }
  static bool HasSongs(const BoxTO* box) {
    return box && box->beatmapSelection && !box->beatmapSelection->beatmaps().empty();
  }
  // True if one of its songs is no longer in the content.
  static bool LacksSongs(const BoxTO* box) {
    return box && box->beatmapSelection &&
           box->beatmapSelection->beatmaps().size() < box->beatmapSelection->beatmaps_id.size();
  }
  // False if the player chooses one of its songs.
  static bool GivesSongsAtOnce(const BoxTO& box) {
    return box.beatmapSelection && !box.beatmapSelection->beatmapsAreOptions;
  }
  static bool IsRewardsPopulated(const BoxTO* box) {
    const Box* kind = box ? box->box() : nullptr;
    return kind && (kind->BeatmapPicker ? HasSongs(box) : TestIsCardBox(kind) && IsCardRewards(box));
  }

  // The player chooses one of several cards, a song from the wish list, or the case for a wild card.
  static bool PopulatedRewardHasOptions(const BoxTO* box) {
    return IsCardRewards(box) && box->cardSelection->needsToChoose && box->cardSelection->cardOptions.size() > 1;
  }
  static bool PopulatedRewardHasWishlistCard(const BoxTO* box);
  static bool PopulatedRewardHasWildCards(const BoxTO* box) { return PopulatedRewardChoiceIsWildCard(box, 0); }
  static bool PopulatedRewardHasUserInteraction(const BoxTO* box) {
    return PopulatedRewardHasOptions(box) || PopulatedRewardHasWishlistCard(box) || PopulatedRewardHasWildCards(box);
  }
  static model::CardAndCountTO* GetCardAndCountAtIndex(const BoxTO* box, int choiceIndex);
  static bool PopulatedRewardChoiceIsWishlistCard(const BoxTO* box, int choiceIndex);
  static std::vector<config::CaseTemplate*> GetWildCardChoicesForOption(const BoxTO* box, int choiceIndex);
  static bool PopulatedRewardChoiceIsWildCard(const BoxTO* box, int choiceIndex) {
    return !GetWildCardChoicesForOption(box, choiceIndex).empty();
  }

 private:
  static bool HasGroup(const Box* box, auto isWanted) {
    if (box && box->BeatmapPicker)
      for (const config::BeatmapPickerSelectionGroupTemplate& group : box->BeatmapPicker->SelectionGroups)
        if (isWanted(group)) return true;
    return false;
  }
};

using BoxTests = GachaBoxTemplateLogicExtensions;

}  // namespace lumaro::logic
