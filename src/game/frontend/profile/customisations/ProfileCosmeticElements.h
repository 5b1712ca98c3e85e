// The sections for avatars, banners and emotes. Each lists the items that the player owns, those of the season, and
// those that the content marks as visible. The items are grouped by cosmetic sets.
#pragma once
#include "game/frontend/profile/customisations/CosmeticElements.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"

namespace lumaro::logic {
class CosmeticCollection;
class UserCallingCards;
class UserEmojis;
class UserPlayerVisuals;
class UserProfileIcons;
class UserSeasons;
struct BasicProfileInfoChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class ProfileIconElements final : public CosmeticElements {
 private:
  logic::CosmeticCollection& Collection() override;
  std::vector<Group> Groups() override;
  void Dress(CosmeticElement& element, Id id, Id) override;
  bool IsChosen(Id id, Id) override;
  void Choose(Id id, Id) override;
  Ptr<config::BaseActionTemplate> LockedBubble() const override;
  bool CleansUp() const override;

  Inject<liveopsprofileiconconfig::LiveOpsProfileIconConfig> liveOpsProfileIconConfig;
  Inject<logic::UserPlayerVisuals> userPlayerVisuals;
  Inject<logic::UserProfileIcons> userProfileIcons;
  Inject<logic::UserSeasons> userSeasons;
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> profileChanged;
};

class ProfileScreenCallingCardElements final : public CosmeticElements {
 public:
  void MarkRoostersSeen() override;

 private:
  logic::CosmeticCollection& Collection() override;
  std::vector<Group> Groups() override;
  void Dress(CosmeticElement& element, Id id, Id) override;
  bool IsChosen(Id id, Id) override;
  void Choose(Id id, Id) override;
  Ptr<config::BaseActionTemplate> LockedBubble() const override;
  bool CleansUp() const override;

  Inject<model::MyProfileTO> profile;
  Inject<logic::UserCallingCards> userCallingCards;
  Inject<logic::UserPlayerVisuals> userPlayerVisuals;
  Inject<logic::UserSeasons> userSeasons;
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> profileChanged;
};

// Emotes cannot be selected: a tap plays the emote.
class ProfileScreenEmotesElements final : public CosmeticElements {
 private:
  logic::CosmeticCollection& Collection() override;
  std::vector<Group> Groups() override;
  void Dress(CosmeticElement& element, Id id, Id) override;
  bool IsChosen(Id, Id) override { return false; }
  void Choose(Id id, Id group) override { Dress(*GetElement(id), id, group); }
  Ptr<config::BaseActionTemplate> LockedBubble() const override;
  bool CleansUp() const override;

  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;
  Inject<logic::UserEmojis> userEmojis;
  Inject<logic::UserSeasons> userSeasons;
};

}  // namespace lumaro
