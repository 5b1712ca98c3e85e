#pragma once
// The steps of a transaction for songs.
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

// A song with a new best grade.
class GradeAchievedTransactionStep final : public TransactionStepWithTO<model::GradeAchievedTransactionStepTO> {
 public:
  GradeAchievedTransactionStep() = default;
  GradeAchievedTransactionStep(const config::BeatmapTemplate& song, const config::Grade* oldGrade,
                               const config::Grade& newGrade, bool isPerfectGrade);

  config::BeatmapTemplate* BeatmapTemplate() const { return StepTO->song(); }
  config::Grade* GradeBefore() const { return StepTO->oldGrade(); }
  config::Grade* GradeAfter() const { return StepTO->grade(); }
  bool IsPerfectGrade() const { return StepTO->isPerfectGrade; }
};

class SongAddedTransactionStep final
    : public AnnouncedTransactionStep<SongAddedTransactionStep, model::SongAddedTransactionStepTO> {
 public:
  SongAddedTransactionStep() = default;
  explicit SongAddedTransactionStep(const config::BeatmapTemplate& beatmap);

  config::BeatmapTemplate* Beatmap() const { return StepTO->song(); }
  config::GachaBoxVisual* GachaBoxVisual() const { return StepTO->openingVisual(); }
  void SetGachaBoxVisual(config::GachaBoxVisual* visual) { StepTO->set_openingVisual(visual); }
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;
};

// A song that was removed from the game. The player can claim a compensation.
class SongRemovedTransactionStep final
    : public AnnouncedTransactionStep<SongRemovedTransactionStep, model::SongRemovedTransactionStepTO> {
 public:
  SongRemovedTransactionStep() = default;
  SongRemovedTransactionStep(DrovikRoot& root, std::uint32_t beatmapId);

  config::BeatmapTemplate* Beatmap() const { return StepTO->song(); }
  std::uint32_t BeatmapId() const { return StepTO->song_id; }
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;
};

class SongsDisabledTransactionStep final
    : public AnnouncedTransactionStep<SongsDisabledTransactionStep, model::SongsDisabledTransactionStepTO> {
 public:
  SongsDisabledTransactionStep() = default;
  SongsDisabledTransactionStep(DrovikRoot& root, const std::vector<std::uint32_t>& beatmapIds);
  std::vector<config::BeatmapTemplate*> Beatmaps() const { return StepTO->songs(); }
  const std::vector<std::uint32_t>& BeatmapIds() const { return StepTO->songs_id; }
};

class SongsReenabledTransactionStep final
    : public AnnouncedTransactionStep<SongsReenabledTransactionStep, model::SongsReenabledTransactionStepTO> {
 public:
  SongsReenabledTransactionStep() = default;
  SongsReenabledTransactionStep(DrovikRoot& root, const std::vector<std::uint32_t>& beatmapIds);
  std::vector<config::BeatmapTemplate*> Beatmaps() const { return StepTO->songs(); }
  const std::vector<std::uint32_t>& BeatmapIds() const { return StepTO->songs_id; }
};

// Songs that were selected for the player. If the list is empty, the step is neither stored nor shown.
class FeaturedSongTransactionStep final
    : public AnnouncedTransactionStep<FeaturedSongTransactionStep, model::FeaturedSongTransactionStepTO> {
 public:
  FeaturedSongTransactionStep() = default;
  explicit FeaturedSongTransactionStep(const std::vector<config::BeatmapTemplate*>& beatmaps);
  std::vector<config::BeatmapTemplate*> BeatmapSelection() const {
    return StepTO ? StepTO->reward() : std::vector<config::BeatmapTemplate*>();
  }
  config::BeatmapTemplate* GetFirstBeatmap() const;
};

}  // namespace lumaro::logic
