#include "data/DrovikVisitor.h"

#include <unordered_set>

#include "data/References.h"

namespace kestrun {

namespace {

using Records = std::vector<ProtoItem*>;

template <class Key>
void AddRows(Records& found, const Table<ProtoItem>& rows, const void* ids, FieldForm form) {
  const auto add = [&](const Key& id) {
    if (ProtoItem* row = IsSet(id) ? rows.ById(id) : nullptr) found.push_back(row);
  };
  if (form == FieldForm::Single) add(*static_cast<const Key*>(ids));
  else std::ranges::for_each(*static_cast<const std::vector<Key>*>(ids), add);
}

void AddRecords(Records& found, ProtoItem& record, const FieldInfo& field) {
  const void* at = reinterpret_cast<const char*>(&record) + field.offset;
  if (field.kind == FieldKind::Item && field.form == FieldForm::Single) {
    if (ProtoItem* inner = static_cast<const AnyPtr*>(at)->Get()) found.push_back(inner);
  } else if (field.kind == FieldKind::Item) {
    const auto& list = *static_cast<const AnyList*>(at);
    for (std::size_t i = 0; i < list.size(); ++i) found.push_back(list.Item(i).Get());
  } else if (field.database) {
    const auto& item = static_cast<const DrovikItem&>(record);
    if (!item.Root().GetDb(*field.database)) return;
    const Table<ProtoItem>& rows = TableFor(item, field);
    if (field.kind == FieldKind::String) AddRows<std::string>(found, rows, at, field.form);
    else if (field.kind == FieldKind::Guid) AddRows<DrovikGuid>(found, rows, at, field.form);
    else AddRows<std::uint32_t>(found, rows, at, field.form);
  }
}

}  // namespace

void DrovikVisitor::VisitAllObjects(ProtoItem& record, const std::function<void(ProtoItem&)>& callback) {
  std::unordered_set<const ProtoItem*> visited;
  Records open{&record};  // no recursion, because a chain of references can be as long as a table
  while (!open.empty()) {
    ProtoItem* next = open.back();
    open.pop_back();
    if (!visited.insert(next).second) continue;
    callback(*next);
    Records inner;
    for (const TypeInfo* type = &next->Type(); type; type = type->base)
      for (const FieldInfo& field : type->fields) AddRecords(inner, *next, field);
    open.insert(open.end(), inner.rbegin(), inner.rend());
  }
}

}  // namespace kestrun
