#include "game/services/social/SocialPlayer.h"

#include "logic/profile/BeatmapTOExtensions.h"
#include "model/config/gameplay.h"
#include "model/vantor.model.h"

namespace lumaro {

bool SocialPlayer::IsInvalid() const { return data ? data->name.empty() : isInvalid; }
std::string SocialPlayer::Name() const { return data ? data->name : ""; }
int SocialPlayer::NameUid() const { return data ? data->nameUid : 0; }
std::string SocialPlayer::UniqueName() const { return data ? Concat(data->name, "#", data->nameUid) : ""; }
int SocialPlayer::TotalStars() const { return data ? data->totalStars : 0; }
std::string SocialPlayer::QvCustomImageKey() const { return data ? data->qvCustomImageKey : ""; }
model::PlayerVisualsTO* SocialPlayer::Visuals() const { return data ? data->visuals.get() : nullptr; }

int SocialPlayer::GradeCount(const config::Grade* grade) const {
  return data ? logic::BeatmapTOExtensions::GetGradeCount(data->grades, grade) : 0;
}

void SocialPlayer::PopulateFromTO(Ptr<model::PlayerTO> record) {
  data = std::move(record);
  IsLoading = false;
  DispatchChanged();
}

void SocialPlayer::MarkInvalid() {
  isInvalid = true;
  DispatchChanged();
}

}  // namespace lumaro
