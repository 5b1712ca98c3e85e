/*
 * Stores what a song's row shows and passes it on to the widgets inside the row. Each setter
 * changes one field and runs Apply, which sets all widgets again from the fields, so the order of
 * the setters doesn't matter. References that are not set are skipped.
 */
#include "game/ui/widgets/SongRow.h"

#include "engine/ui/RawImage.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

void SongRow::SetState(State value) {
  state = value;
  Apply();
}

void SongRow::SetLevel(int value) {
  level = value;
  Apply();
}

void SongRow::SetGrade(int value) {
  grade = value;
  Apply();
}

void SongRow::SetNew(bool value) {
  isNew = value;
  Apply();
}

void SongRow::SetLockText(std::string_view text) {
  lockText = text;
  Apply();
}

void SongRow::Apply() {
  if (surface)
    surface->SetKind(state == State::Locked     ? Paper::LockedRow
                     : state == State::Selected ? Paper::SelectedRow
                                                : Paper::Row);
  // small text on a bright background needs the brightest ink
  const Ink quiet = state == State::Selected ? Ink::Chalk : Ink::Soft;
  if (bars) {
    bars->SetLevel(level);
    bars->SetInk(quiet);
  }
  if (detail) detail->SetInk(quiet);
  if (gradeLight) {
    gradeLight->SetGrade(static_cast<float>(grade));
    // At most one of gradeLight, news and lock is active: Locked excludes the first two, and isNew
    // decides between them. With grade 0, the light stays off.
    gradeLight->Owner()->SetActive(state != State::Locked && !isNew && grade > 0);
  }
  if (news) news->Owner()->SetActive(state != State::Locked && isNew);
  if (lock) {
    lock->SetText(lockText);
    lock->Owner()->SetActive(state == State::Locked && showsLock);
  }
}

}  // namespace lumaro
