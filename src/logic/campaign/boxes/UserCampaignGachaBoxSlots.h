#pragma once
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;
class CasesSystem;
class FeatureFlags;
class GachaBoxSystem;
class IVexorEventDispatcher;
class RequirementsUtils;
class UserBeatmaps;
class UserGachaBoxes;
class UserPurchasingV2;

inline constexpr const char* kCampaignBoxesChannel = "CampaignGachaBoxes";

struct RefreshCampaignGachaBoxVisuals {};
struct CampaignGachaBoxSlotReadyToUnlockEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;  // null if there was no box to give
};

// The slots in the profile: how full each one is, the box in it, and the box for the next slot that becomes full.
class UserCampaignGachaBoxSlots final : public Object {
 public:
  using SlotTO = model::CampaignGachaBoxSlotTO;
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using BoxTO = model::GachaBoxTO;

  void OnInjected() override { data = EnsureRecord(profileTO->campaignGachaBoxSlots, profileTO->Root()); }

  model::CampaignGachaBoxSlotsTO& Data() const { return *data; }
  SlotTO* GetSlotTO(const Slot* slot) const;  // null if the player does not have this slot
  void AddSlotTO(const Slot* slot);
  int GetAmountToStartCountdown();  // the coins that fill an empty slot now
  bool HasNextGachaBoxForSlots() const { return !!data->nextGachaBoxForSlot; }
  int GetNumVenueBoxesOpenedSinceVenueUnlock() const { return data->numVenueBoxesOpenedSinceNewVenueUnlock; }

  void Cmd_AddProgressToSlot(SlotTO& slot, int amountToGive);
  void Cmd_SetRequiredForAnyEmptySlots();  // a started slot keeps its price
  static void Cmd_ResetSlot(SlotTO& slot);
  void Cmd_NewVenueUnlocked() { data->numVenueBoxesOpenedSinceNewVenueUnlock = 0; }

  // The songs in a box may have been won elsewhere. The box then gets other songs, or is replaced by another box or by
  // none.
  bool GachaBoxValid(const BoxTO* box, bool checkForBeatmapsInActiveSlots);
  Ptr<BoxTO> Cmd_CheckAndRegenerateGachaBox(Ptr<BoxTO> box, bool checkingNextGachaBox);
  void Cmd_CheckNextGachaBoxIsValid() {
    Cmd_SetNextGachaBox(Cmd_CheckAndRegenerateGachaBox(data->nextGachaBoxForSlot, /*checkingNextGachaBox=*/true));
  }
  void Cmd_SetNextGachaBox(Ptr<BoxTO> next);
  void Cmd_RefreshNextGachaBox();

 private:
  void HandOverNextBox(SlotTO& slot);
  bool IsOutOfSongs(const BoxTO& next);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<CasesSystem> cases;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<RequirementsUtils> requirementsUtils;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserGachaBoxes> history;
  Inject<UserPurchasingV2> purchases;
  Ptr<model::CampaignGachaBoxSlotsTO> data;
};

}  // namespace lumaro::logic
