#pragma once
#include "game/frontend/home/shuffle/ShufflePlayModel.h"
#include "logic/Systems.h"
#include "logic/random/VexorRandom.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/songs.fwd.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class SkillRatingCalculator;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

// Chooses the next song of the shuffle. Songs for running events come first. Otherwise the content defines several
// pickers with weights, such as liked songs, songs never played, or songs with a low score. It never chooses a song
// that the player has just seen.
class ShufflePlayPicker final : public Object {
 public:
  ShufflePlayModel::Song CalculateUpcomingBeatmap();  // returns null if no song fits

 private:
  using Picker = config::ShufflePlayBeatmapPickerDefinition;

  ShufflePlayModel::Song PickForEvent();
  ShufflePlayModel::Song EvaluatePicker(const Picker& picker);
  bool IsOnTheWay(const vantor::model::BeatmapTO& song) const;
  bool TestIsBeatmapValidForPicker(const vantor::model::BeatmapTO& song, const Picker& picker);
  bool HasUnbeatenBrag(const config::BeatmapTemplate& beatmap) const;
  bool HasTheScore(const vantor::model::BeatmapTO& song, const Picker& picker);

  Inject<ShufflePlayModel> model;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::Requirements> requirements;
  Inject<logic::SkillRatingCalculator> skillRating;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> brags;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  std::optional<logic::VexorRandom> eventChance;
  std::unordered_map<const config::SongDifficulty*, int> averageScores;  // cached during one calculation
};

}  // namespace lumaro
