/*
 * Queues bundle downloads for songs, boxes and shop pictures before the player needs them. A full
 * refresh walks through the record box, the shop, the selected and owned songs, the season and the
 * events. Each walk picks priorities and ends in PreloadAssetIfNecessary, which drops what is
 * already on the device. Nothing is loaded into memory here, and no result is awaited. Signals for
 * a new song, venue or season repeat just the part that concerns them.
 */
#include "game/assets/streaming/GameAssetPreloader.h"

#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/boxes.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/songconfig.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using Priority = AssetLoadingPriority;
namespace model = vantor::model;

static constexpr int kInteractionsAssetMissing = 1126;

void GameAssetPreloader::OnInjected() {
  songAdded->Add(this, &GameAssetPreloader::OnSongAdded);
  venueUnlocked->Add(this, &GameAssetPreloader::OnVenueUnlocked);
  seasonChanged->Add(this, &GameAssetPreloader::OnSeasonChanged);
}

// ---- One asset. A request never lowers a priority.

void GameAssetPreloader::PreloadAssetIfNecessary(const Ptr<EngineAsset>& asset, int priority) {
  // A missing asset and an asset without a bundle both give null, and neither has anything to
  // download.
  const Ptr<assets::EngineAssetBundle> bundle = asset ? asset->bundle() : nullptr;
  if (bundle && !queue->IsAssetBundleOnDevice(bundle)) queue->LoadAssetBundle(bundle, priority);
}

void GameAssetPreloader::EnsureSongArtworkAssetDownloadQueued(const config::SongTemplate* song, int priority) {
  if (song) PreloadAssetIfNecessary(song->CoverArtAsset(), priority);
}

void GameAssetPreloader::EnsureSongAudioAssetDownloadQueued(const config::SongTemplate* song, int priority) {
  if (song) PreloadAssetIfNecessary(song->audioAsset(), priority);
}

// Id 0 stands for no song. Callers can pass the null result on, because the overloads that take a
// song ignore null.
static const config::SongTemplate* SongWithId(const config::GameConfig& gameConfig, std::uint32_t id) {
  return id == 0 ? nullptr : gameConfig.Root().GetDb<songconfig::SongConfig>()->GetSongById(id);
}

void GameAssetPreloader::EnsureSongArtworkAssetDownloadQueued(std::uint32_t songTemplateId, int priority) {
  EnsureSongArtworkAssetDownloadQueued(SongWithId(*gameConfig, songTemplateId), priority);
}

void GameAssetPreloader::EnsureSongAudioAssetDownloadQueued(std::uint32_t songTemplateId, int priority) {
  EnsureSongAudioAssetDownloadQueued(SongWithId(*gameConfig, songTemplateId), priority);
}

// Only queues the bundle; BeatmapDataAssetsLoader attaches the notes later. A beatmap whose notes
// are already attached, or that has no separate notes, is left out.
void GameAssetPreloader::EnsureBeatmapAssetDownloadQueued(const Beatmap* beatmap, int priority) {
  const config::BeatmapVariant* variant = logic::GetBeatmapVariant(beatmap);
  if (!variant || !beatmapDataAssetsLoader->IsDataInAssetBundle(*variant)) return;
  const Ptr<EngineAsset> notes = beatmapDataAssetsLoader->NotesOf(*variant);
  // A missing asset is only logged. The call below then gets null and does nothing.
  if (!notes)
    Logger::Error(kInteractionsAssetMissing,
                  Concat("Engine asset for beatmap interaction not found ", beatmap->id, ": ", beatmap->idLabel));
  PreloadAssetIfNecessary(notes, priority);
}

void GameAssetPreloader::EnsureSongPromoArtworkAssetDownloadQueued(const config::SongTemplate* song, int priority) {
  // The && binds tighter than the ?:, so the artist is read only when there is a song and the
  // feature is on.
  const config::SongArtistTemplate* artist = song && featureFlags->ArtistPromoArtEnabled() ? song->artist() : nullptr;
  if (!artist) return;
  for (const config::SongArtistPromoImageTemplate& promo : artist->promoImages)
    PreloadAssetIfNecessary(promo.image(), priority);
}

// ---- Everything that may be needed. Among equal priorities the newest request is downloaded first, so the order
// matters.

bool GameAssetPreloader::HasPlayed() const { return userBeatmaps->TotalPlayedCount() != 0; }

// The flag is set only when a refresh gets past its first check, so calls made before the first
// played song do not use up the one start.
void GameAssetPreloader::RefreshPreloadingIfNeverStarted() {
  if (!hadPreloadedWithSongsOwnedBefore) RefreshPreloading();
}

void GameAssetPreloader::RefreshPreloading() {
  if (userBeatmaps->Songs().empty() || !HasPlayed()) return;
  hadPreloadedWithSongsOwnedBefore = true;
  // Entries without a beatmap or a song are dropped here, so the loops below can rely on both.
  std::vector<const Beatmap*> owned;
  for (const auto& each : userBeatmaps->Songs())
    if (const Beatmap* beatmap = each.template_(); beatmap && beatmap->Song()) owned.push_back(beatmap);
  const Beatmap* selected = frontendStateData->SelectedBeatmap();
  const config::SongTemplate* selectedSong = selected ? selected->Song() : nullptr;

  RefreshRecordBoxPreloading();
  RefreshShopItemPreloading();
  EnsureSongArtworkAssetDownloadQueued(selectedSong, Priority::ARTWORK_FOR_SELECTED_DOWNLOAD_PRIORITY);
  EnsureSongPromoArtworkAssetDownloadQueued(selectedSong, Priority::SONG_UNLOCKED_PROMO_ARTWORK_DOWNLOAD_PRIORITY);
  // If the selected song is in this list too, its second request cannot lower the priority that it
  // got above.
  for (const Beatmap* beatmap : owned) {
    EnsureSongArtworkAssetDownloadQueued(
        beatmap->Song(), logic::IsTutorial(beatmap) ? Priority::ARTWORK_FOR_FTUE_SONG_PRIORITY
                                                    : Priority::ARTWORK_FOR_UNLOCKED_DOWNLOAD_PRIORITY);
    EnsureSongPromoArtworkAssetDownloadQueued(beatmap->Song(), Priority::SONG_UNLOCKED_PROMO_ARTWORK_DOWNLOAD_PRIORITY);
  }
  EnsureSongAudioAssetDownloadQueued(selectedSong, Priority::AUDIO_SELECTED_DOWNLOAD_PRIORITY);
  // The notes get the priority of the audio, because a song needs both to be played.
  EnsureBeatmapAssetDownloadQueued(selected, Priority::AUDIO_SELECTED_DOWNLOAD_PRIORITY);
  for (const Beatmap* beatmap : owned) {
    const int priority =
        logic::IsTutorial(beatmap)
            ? Priority::AUDIO_FOR_FTUE_SONG_PRIORITY
            : Priority::AUDIO_UNLOCKED_DOWNLOAD_PRIORITY;
    EnsureSongAudioAssetDownloadQueued(beatmap->Song(), priority);
    EnsureBeatmapAssetDownloadQueued(beatmap, priority);
  }
  // The full refresh also looks ahead to the next season, which the handler for a season change
  // does not do.
  RefreshSeasonGachaBoxPreloading(/*tryLookFutureSeason=*/true);
  RefreshLeaderboardEventSongsPreloading();
  RefreshShopV2Preloading();
}

// The first song of a shop item gets a higher priority, because the item shows it larger.
void GameAssetPreloader::QueueShopSong(const Beatmap* beatmap, bool isItemsFirst) {
  if (!beatmap) return;
  const int data = isItemsFirst ? Priority::AUDIO_FOR_SHOP_PRIMARY_DOWNLOAD_PRIORITY
                                : Priority::AUDIO_FOR_SHOP_SECONDARY_DOWNLOAD_PRIORITY;
  EnsureSongArtworkAssetDownloadQueued(
      beatmap->Song(), isItemsFirst ? Priority::ARTWORK_FOR_SHOP_PRIMARY_DOWNLOAD_PRIORITY
                                    : Priority::ARTWORK_FOR_SHOP_SECONDARY_DOWNLOAD_PRIORITY);
  EnsureSongAudioAssetDownloadQueued(beatmap->Song(), data);
  EnsureBeatmapAssetDownloadQueued(beatmap, data);
}

void GameAssetPreloader::RefreshShopItemPreloading() {
  // Missing settings count as 0, which switches off the preloading for all shop items, not just
  // for the songs in boxes.
  const int previews = gameConfig->ShopSettings ? gameConfig->ShopSettings->PreviewsDownloadNumSongs : 0;
  if (previews == 0) return;
  for (const auto& item : shopSystem->GetCurrentShopItems()) {
    const model::BaseRewardCollectionTO* rewards = item->GetPrecalculatedRewards();
    if (!rewards) continue;
    // Kept across all rewards of one item, so a later reward with songs does not count as first
    // again.
    bool isFirst = true;
    for (model::BaseRewardTO& reward : rewards->Rewards) {
      if (const auto* songs = As<model::FeaturedSongRewardTO>(&reward)) {
        // The exchange gives true at most once. If the item's first reward has the beatmaps A, B
        // and C, then A is queued as primary, and B and C as secondary.
        if (songs->BeatmapSelection)
          for (const Beatmap* beatmap : songs->BeatmapSelection->beatmaps())
            QueueShopSong(beatmap, std::exchange(isFirst, false));
      } else if (const auto* box = As<model::GachaBoxRewardTO>(&reward)) {
        int count = 0;
        if (box->GachaBox && box->GachaBox->beatmapSelection)  // null for a box without songs
          for (const Beatmap* beatmap : box->GachaBox->beatmapSelection->beatmapPool())
            if (!userBeatmaps->IsOwned(beatmap) && count++ <= previews) QueueShopSong(beatmap, isFirst);
      } else if (const auto* song = As<model::BeatmapRewardTO>(&reward)) {
        QueueShopSong(song->Beatmap(), isFirst);
      } else {
        // Skips the reset below. If an item holds a reward of another kind and then a song, the
        // song still counts as first.
        continue;
      }
      isFirst = false;
    }
  }
}

// First the pictures of the boxes in the shop, then the pictures of all other boxes.
void GameAssetPreloader::RefreshShopV2Preloading() {
  if (!featureFlags->ThemedBoxesEnabled()) return;
  for (const auto& item : themedBoxes->GetShopItemsNow()) {
    if (!item->Template) continue;
    PreloadAssetIfNecessary(item->Template->shopImage(), Priority::SHOP_IMAGE_ACTIVE_BACKGROUND_PRIORITY);
    QueueDecalOf(item->Template->boxVisual(), Priority::SHOP_IMAGE_ACTIVE_BACKGROUND_PRIORITY);
  }
  // Goes through all configured boxes. One that was queued above is asked for again, which cannot
  // lower its priority.
  for (const config::GachaBoxVisual& box : gameConfig->GachaBoxVisuals)
    QueueDecalOf(&box, Priority::SHOP_IMAGE_FUTURE_BACKGROUND_PRIORITY);
}

void GameAssetPreloader::QueueDecalOf(const config::GachaBoxVisual* box, int priority) {
  if (!box || !box->OpeningVisual) return;
  // Other kinds of decal give null here and are passed over.
  if (const auto* decal = As<config::EngineAssetImageAsset>(box->OpeningVisual->Decal.get()))
    PreloadAssetIfNecessary(decal->TextureAsset(), priority);
}

void GameAssetPreloader::RefreshSeasonGachaBoxPreloading(bool tryLookFutureSeason) {
  const DateTime now = time->RealServerTimeWithCheatOffsetNow();
  const logic::LiveOpsSeasonTemplate* season = userSeasons->FindSeasonAtTimeWithoutRequirementChecks(now);
  if (season) QueueSongsOf(*season);
  // Without a look ahead this is zero, so next is found at the same moment as season and is not
  // queued again.
  const TimeSpan ahead =
      tryLookFutureSeason && gameConfig->SeasonSettings
          ? gameConfig->SeasonSettings->predownloadSongsBeforeSeasonStart()
          : TimeSpan();
  const logic::LiveOpsSeasonTemplate* next = userSeasons->FindSeasonAtTimeWithoutRequirementChecks(now + ahead);
  // With a lead of 3 days, a season that starts in 2 days is found and queued now, but one that
  // starts in 5 days is not. If the present season still runs in 3 days, both lookups find it, and
  // the comparison keeps it from being queued twice.
  if (next && next != season) QueueSongsOf(*next);
}

void GameAssetPreloader::QueueSongsOf(const logic::LiveOpsSeasonTemplate& season) {
  for (const Beatmap* beatmap : season.beatmaps())
    QueueSongToWin(beatmap, Priority::AUDIO_FOR_SEASON_SONG_PRIORITY, Priority::ARTWORK_FOR_SEASON_SONG_PRIORITY);
}

void GameAssetPreloader::QueueSongToWin(const Beatmap* beatmap, int artwork, int audio) {
  // Owned songs are skipped, because RefreshPreloading queues them in its own loops.
  if (!beatmap || !campaignSongsSystem->IsUserPlayable(beatmap) || userBeatmaps->IsOwned(beatmap)) return;
  EnsureSongArtworkAssetDownloadQueued(beatmap->Song(), artwork);
  EnsureSongAudioAssetDownloadQueued(beatmap->Song(), audio);
}

// The songs of future rounds of an event, and the songs among its prizes.
void GameAssetPreloader::RefreshLeaderboardEventSongsPreloading() {
  for (const auto& active : liveOpsEvents->ActiveEvents()) {
    const auto* event = As<logic::LiveOpsLeaderboardEvent>(active);
    if (!event) continue;
    const auto& segments = event->Template().segments;
    // Starts at the present round and leaves out past ones: at index 2 of 5 it visits 2, 3 and 4.
    // A negative index would become a huge number in the cast, and the loop would not run.
    for (auto segment = static_cast<std::size_t>(event->GetSegmentIndexNow()); segment < segments.size(); ++segment)
      for (const auto& set : segments[segment].beatmaps)
        QueueSongToWin(
            set.beatmap(), Priority::AUDIO_FOR_EVENT_SONG_PRIORITY, Priority::ARTWORK_FOR_EVENT_SONG_PRIORITY);
    const auto& prizes = event->Template().gachaRewards;
    // Skips only the prizes. The rounds of this event have been queued above.
    if (!prizes || !prizes->uniqueTier) continue;
    for (config::BaseRewardTemplate& reward : prizes->uniqueTier->rewards)
      if (const auto* song = As<config::BeatmapRewardTemplate>(&reward))
        QueueSongToWin(
            song->Beatmap(), Priority::AUDIO_FOR_EVENT_REWARD_SONG_PRIORITY, Priority::ARTWORK_FOR_EVENT_SONG_PRIORITY);
  }
}

void GameAssetPreloader::RefreshRecordBoxPreloading() {
  // These songs get just their covers here, while the unowned songs in the second loop also get
  // audio and notes.
  for (const Beatmap* beatmap : campaignSongsSystem->GetAllBeatmapsInUserRank())
    EnsureSongArtworkAssetDownloadQueued(beatmap->Song(), Priority::ARTWORK_FOR_LOCKED_DOWNLOAD_PRIORITY);
  for (const Beatmap* beatmap : campaignSongsSystem->GetNextRankUserCampaignBeatmaps()) {
    EnsureSongArtworkAssetDownloadQueued(beatmap->Song(), Priority::ARTWORK_FOR_NEXT_BOX_DOWNLOAD_PRIORITY);
    if (userBeatmaps->IsOwned(beatmap)) continue;
    EnsureSongAudioAssetDownloadQueued(beatmap->Song(), Priority::AUDIO_FOR_NEXT_BOX_DOWNLOAD_PRIORITY);
    EnsureBeatmapAssetDownloadQueued(beatmap, Priority::AUDIO_FOR_NEXT_BOX_DOWNLOAD_PRIORITY);
  }
}

void GameAssetPreloader::OnSongAdded(const SongAddedEvent& event) {
  const Beatmap* beatmap = event.Step->Beatmap();
  // Before the first played song nothing is queued. The song is not lost, as the first
  // RefreshPreloading that passes its check goes through all owned songs.
  if (!beatmap || !beatmap->Song() || !HasPlayed()) return;
  // Uses the priorities that ordinary owned songs get in RefreshPreloading. As the newest request,
  // it comes ahead of others at an equal priority.
  EnsureSongArtworkAssetDownloadQueued(beatmap->Song(), Priority::ARTWORK_FOR_UNLOCKED_DOWNLOAD_PRIORITY);
  EnsureSongAudioAssetDownloadQueued(beatmap->Song(), Priority::AUDIO_UNLOCKED_DOWNLOAD_PRIORITY);
  EnsureBeatmapAssetDownloadQueued(beatmap, Priority::AUDIO_UNLOCKED_DOWNLOAD_PRIORITY);
  EnsureSongPromoArtworkAssetDownloadQueued(beatmap->Song(), Priority::SONG_UNLOCKED_PROMO_ARTWORK_DOWNLOAD_PRIORITY);
}

}  // namespace lumaro
