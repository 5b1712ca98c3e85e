/*
 * Turns a transaction step into a short text: the name of its record type, followed by a detail
 * that depends on the kind of step. The kinds are tried in turn and the first match returns.
 * Missing songs, boxes and rewards get a fallback text, so a half-resolved step can still be
 * printed.
 */
#include "logic/othergames/TransactionStepTexts.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

static std::string LabelOfSong(const config::BeatmapTemplate* song) { return song ? song->idLabel : ""; }

// Songs that did not resolve are null and do not count: three entries with one null give 2.
static int CountResolved(const std::vector<config::BeatmapTemplate*>& songs) {
  return CountIf(songs, [](const config::BeatmapTemplate* song) { return song != nullptr; });
}

static std::string DetailsOfStep(const TransactionStep& step) {
  if (const auto* box = As<const GachaBoxTransactionStep>(&step))
    return Concat(" id: ", box->Box() ? box->Box()->id : 0);
  // Either the box or its inner record may be null, and both cases give the same text.
  if (const auto* waiting = As<const LikeSongsToOpenWishlistTransactionStep>(&step)) {
    const config::GachaBoxTemplate* box = waiting->GachaBox() ? waiting->GachaBox()->box() : nullptr;
    return box ? Concat(" id: ", box->id) : " id: unknown box";
  }
  if (const auto* added = As<const SongAddedTransactionStep>(&step)) return " id: " + LabelOfSong(added->Beatmap());
  if (const auto* removed = As<const SongRemovedTransactionStep>(&step))
    return " id: " + LabelOfSong(removed->Beatmap());
  if (const auto* disabled = As<const SongsDisabledTransactionStep>(&step))
    return Concat(", count: ", CountResolved(disabled->Beatmaps()));
  if (const auto* reenabled = As<const SongsReenabledTransactionStep>(&step))
    return Concat(", count: ", CountResolved(reenabled->Beatmaps()));
  if (const auto* featured = As<const FeaturedSongTransactionStep>(&step))
    return " first beatmap: " + LabelOfSong(featured->GetFirstBeatmap());
  // Tests the record beneath the step, unlike the checks above, which test the step object.
  if (const auto* gift = As<const model::RewardGiftedTransactionStepTO>(step.BaseStepTO()))
    return gift->reward ? Concat(": ", gift->reward->id) : ": ";
  if (As<const CosmeticRemovedTransactionStep>(&step)) return " id: no cosmetic";
  // Other kinds are described by their name alone.
  return {};
}

std::string ToString(const TransactionStep& step) {
  std::string_view kind = step.BaseStepTO()->Type().ShortName();
  // Cuts the view, not the name itself. RewardGiftedTransactionStepTO with reward 7 becomes
  // "RewardGiftedTransactionStep: 7".
  if (kind.ends_with("TO")) kind.remove_suffix(2);
  return Concat(kind, DetailsOfStep(step));
}

}  // namespace lumaro::logic
