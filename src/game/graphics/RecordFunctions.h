#pragma once
#include <functional>
#include <map>

#include "core/callbacks/Callback.h"
#include "data/TypeInfo.h"

namespace lumaro {

// Has a function for each known kind of record. All of them derive from Base.
template <class R, class Base>
class RecordFunctions {
 public:
  template <class Record>
  void Add(const Func<R, const Record&>& function) {
    const auto call = [function](const Base& record) { return function(static_cast<const Record&>(record)); };
    if (!functions.emplace(&Record::info, call).second)
      throw InvalidOperationError(Concat("Records of the kind ", Record::info.name, " have a function already"));
  }
  const std::function<R(const Base&)>* Find(const Base& record) const {  // null for an unknown kind
    const auto found = functions.find(&record.Type());
    return found == functions.end() ? nullptr : &found->second;
  }

 private:
  std::map<const TypeInfo*, std::function<R(const Base&)>> functions;
};

}  // namespace lumaro
