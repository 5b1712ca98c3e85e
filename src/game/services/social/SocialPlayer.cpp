#include "game/services/social/SocialPlayer.h"

#include "core/text/Utf16.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

bool SocialPlayer::IsInvalid() const { return data ? data->name.empty() : isInvalid; }
int SocialPlayer::NameUid() const { return data ? data->nameUid : 0; }
int SocialPlayer::TotalStars() const { return data ? data->totalStars : 0; }
std::string SocialPlayer::QvCustomImageKey() const { return data ? data->qvCustomImageKey : ""; }
model::PlayerVisualsTO* SocialPlayer::Visuals() const { return data ? data->visuals.get() : nullptr; }

int SocialPlayer::GradeCount(const config::Grade* grade) const {
  return data ? logic::BeatmapTOExtensions::GetGradeCount(data->grades, grade) : 0;
}

// The rules allow only letters, digits and spaces, but other players' names come from the server.
static std::string ShownName(std::string_view name) {
  constexpr int kLongest = 32;  // in UTF-16 units; twice the limit of the rules
  const std::string_view kept = Utf16Prefix(name, kLongest);
  std::u16string shown;
  for (char16_t unit : ToUtf16(kept)) {
    // The second range can change the direction of text.
    const bool isControl = unit < u' ' || unit == 0x7F || (unit >= 0x200E && unit <= 0x202E);
    if (!isControl) shown += unit == u'<' ? u'‹' : unit;
  }
  if (kept.size() < name.size()) shown += u'…';
  return ToUtf8(shown);
}

void SocialPlayer::PopulateFromTO(Ptr<model::PlayerTO> record) {
  data = std::move(record);
  name = data ? ShownName(data->name) : "";
  uniqueName = data ? Concat(name, "#", data->nameUid) : "";
  IsLoading = false;
  DispatchChanged();
}

void SocialPlayer::MarkInvalid() {
  isInvalid = true;
  DispatchChanged();
}

}  // namespace lumaro
