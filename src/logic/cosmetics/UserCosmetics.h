#pragma once
#include "logic/cosmetics/CosmeticCollection.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

class FeatureFlags;
class Requirements;
class UserFtueFlags;

// The player's look for other players, besides the name.
class UserPlayerVisuals final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->playerVisuals, profileTO->Root()); }
  const model::PlayerVisualsTO& Data() const { return *data; }
  model::CallingCardTO* CallingCard() const { return data->callingCard.get(); }
  liveopsprofileiconconfig::LiveOpsProfileIconTemplate* ProfileIcon() const { return data->profileIcon(); }
  void Cmd_SetCallingCard(Ptr<model::CallingCardTO> callingCard) { data->callingCard = std::move(callingCard); }
  void Cmd_SetProfileIcon(std::uint32_t icon) { data->profileIcon_id = icon; }
  void Cmd_SetPremiumSeason(std::uint32_t season) { data->premiumSeason_id = season; }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::PlayerVisualsTO> data;
};

// The player's preferences for playing songs.
class UserPlayerCustomisations final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->playerCustomisations, profileTO->Root()); }
  const model::PlayerCustomisationsTO& Data() const { return *data; }
  bool AutoShuffleEnabled() const { return !data->AutoShuffleDisabled; }
  bool AccuracyModeEnabled() const { return data->AccuracyModeEnabled; }
  bool AccuracyTextEnabled() const { return data->AccuracyTextEnabled; }
  void Cmd_SetAutoShuffleEnabled(bool enabled) { data->AutoShuffleDisabled = !enabled; }
  void Cmd_SetAccuracyMode(bool enabled) { data->AccuracyModeEnabled = enabled; }
  void Cmd_SetAccuracyText(bool enabled) { data->AccuracyTextEnabled = enabled; }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::PlayerCustomisationsTO> data;
};

class UserEmojis final : public CosmeticsOf<liveopsemojiconfig::LiveOpsEmojiTemplate, EmojiUnlockedTransactionStep> {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->emojis, profileTO->Root()); }
  CosmeticType Type() const override { return CosmeticType::Emoji; }
  std::vector<Id> OwnedIds() override { return data->unlockedEmojis_new_id; }
  const Table<liveopsemojiconfig::LiveOpsEmojiTemplate>& Content() const override { return emojis->LiveOpsEmojis; }
  std::vector<Id> StartingIds() const override;
  void Cmd_OnSessionStarted();  // replaces old emojis by new ones

 private:
  void Append(Id id) override { data->unlockedEmojis_new_id.push_back(id); }
  void RemoveAt(std::size_t index) override {
    data->unlockedEmojis_new_id.erase(data->unlockedEmojis_new_id.begin() + std::ptrdiff_t(index));
  }

  Inject<MyProfileTO> profileTO;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojis;
  Ptr<model::EmojisTO> data;
};

// The banners behind the player's name. Some of them show the player's progress in the season.
class UserCallingCards final : public CosmeticsOf<config::CallingCardTemplate, CallingCardUnlockedTransactionStep> {
 public:
  using Card = config::CallingCardTemplate;
  void OnInjected() override { data = EnsureRecord(profileTO->callingCards, profileTO->Root()); }
  CosmeticType Type() const override { return CosmeticType::CallingCard; }
  std::vector<Id> OwnedIds() override;
  const Table<Card>& Content() const override { return cards->CallingCards; }
  std::vector<Id> StartingIds() const override;
  int HashCode() override;
  // For a player whose own card is unknown.
  const Card* GenerateStartingBannerFromPlayerClide(std::string_view clide) const;

  void Cmd_Unlock(Id id, Transaction* transaction, TransactionStep* parentStep, RewardSource source) override;
  void Cmd_OnSessionStarted();
  void Cmd_Migrate15_to_16();
  void Cmd_SetCallingCard(Id card);
  void SubCmd_SetNewRandomCallingCard();
  void Cmd_SetCallingCardSeasonLevel(const Card& card, int seasonLevel);

 private:
  model::CallingCardTO* Find(Id card) const;
  void AfterRemoval(Id id) override;
  void Append(Id id) override;
  void RemoveAt(std::size_t index) override { data->unlockedCallingCards.RemoveAt(index); }

  Inject<MyProfileTO> profileTO;
  Inject<UserPlayerVisuals> visuals;
  Inject<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig> cards;
  Ptr<model::CallingCardsTO> data;
};

class UserProfileIcons final
    : public CosmeticsOf<liveopsprofileiconconfig::LiveOpsProfileIconTemplate, ProfileIconUnlockedTransactionStep> {
 public:
  CosmeticType Type() const override { return CosmeticType::ProfileIcon; }
  std::vector<Id> OwnedIds() override { return record->Data().owned_id; }
  const Table<liveopsprofileiconconfig::LiveOpsProfileIconTemplate>& Content() const override {
    return icons->LiveOpsProfileIcons;
  }
  std::vector<Id> StartingIds() const override;
  int HashCode() override;

  void Cmd_EnsureIconSet();
  void Cmd_SetProfileIcon(Id icon);
  void SubCmd_SetNewRandomProfileIcon();

 private:
  void AfterRemoval(Id id) override;
  void Append(Id id) override { record->Data().owned_id.push_back(id); }
  void RemoveAt(std::size_t index) override {
    record->Data().owned_id.erase(record->Data().owned_id.begin() + std::ptrdiff_t(index));
  }

  Inject<BaseSubProfile<model::PlayerProfileIconsTO>> record;
  Inject<UserPlayerVisuals> visuals;
  Inject<liveopsprofileiconconfig::LiveOpsProfileIconConfig> icons;
};

// The skins of the track. Each music genre can have its own skin. Genres without one use the global skin.
class UserTrackSkins final
    : public CosmeticsOf<liveopstrackskinconfig::LiveOpsTrackSkinTemplate, TrackSkinUnlockedTransactionStep> {
 public:
  using Skin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  using Genre = config::SongGenreTemplate;
  CosmeticType Type() const override { return CosmeticType::TrackSkin; }
  std::vector<Id> OwnedIds() override { return record->Data().owned_id; }
  const Table<Skin>& Content() const override { return skins->LiveOpsTrackSkins; }
  std::vector<Id> StartingIds() const override;
  int HashCode() override;

  bool IsTrackSkinFeatureUnlocked();  // after it was unlocked, it stays unlocked for this session
  bool ShouldShowTrackSkinFeatureUnlockedFtue();
  std::vector<Skin*> GetTrackSkins(const Genre* genre, bool ownedOnly);  // without a genre: those that suit all genres
  Skin* GetSelectedTrackSkinForGenre(const Genre* genre);                // null while the feature is switched off
  Skin* GetSelectedTrackSkinForGenre(const Genre* genre, bool fallbackToGlobalSkin);
  Skin* GetDefaultTrackSkinTemplate() const;
  Skin* GetDefaultForPreviewingTrackSkinTemplate() const { return settings->defaultPreviewSkin(); }

  void Cmd_OnSessionStarted();
  void Cmd_SanitiseTrackSkins();
  void Cmd_SetTrackSkinForGenre(Id genre, Id skin);
  void Cmd_SetGlobalTrackSkin(Id skin) { record->Data().globalSkin_id = skin; }
  void Cmd_ClearOwnedTrackSkins();  // only for developers

 private:
  Id DefaultSkin() const { return settings->defaultSkin_id; }
  model::SkinSetToGenreTO* Find(Id genre);
  void Append(Id id) override { record->Data().owned_id.push_back(id); }
  void RemoveAt(std::size_t index) override {
    record->Data().owned_id.erase(record->Data().owned_id.begin() + std::ptrdiff_t(index));
  }
  void BeforeRemoval(Id id) override;  // equips the default skin instead

  Inject<BaseSubProfile<model::PlayerTrackSkinsTO>> record;
  Inject<FeatureFlags> featureFlags;
  Inject<Requirements> requirements;
  Inject<UserFtueFlags> ftueFlags;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> skins;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinSettings> settings;
  bool isFeatureUnlocked = false;
};

}  // namespace lumaro::logic
