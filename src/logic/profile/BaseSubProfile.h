#pragma once
#include "logic/RuleRecords.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

// Returns a record of the profile, and creates it if the profile has none.
template <class T>
Ptr<T> EnsureRecord(Ptr<T>& record, DrovikRoot& root) {
  if (!record) record = New<T>(root);
  return record;
}

class IBaseSubProfile {
 public:
  virtual ~IBaseSubProfile() = default;
  virtual void EnsureDataExists() = 0;
};

// Base class for the parts of the profile that are in its list of sub-profiles, with one part of each kind. Older
// versions of the game ignore unknown parts.
template <class TSubProfileTO>
class BaseSubProfile : public Object, public IBaseSubProfile {
 public:
  TSubProfileTO& Data() {
    if (!data) data = FindOrAdd();
    return *data;
  }
  void EnsureDataExists() override { Data(); }

 protected:
  Inject<MyProfileTO> profileTO;

 private:
  Ptr<TSubProfileTO> FindOrAdd() {
    for (model::BaseSubProfileTO& each : profileTO->subProfileTOs)
      if (auto* mine = As<TSubProfileTO>(&each)) return mine;
    auto created = New<TSubProfileTO>(profileTO->Root());
    profileTO->subProfileTOs.Add(created);
    return created;
  }

  Ptr<TSubProfileTO> data;
};

}  // namespace lumaro::logic
