/*
 * Walks the profile record by record and settles saved ids whose row is no longer in its table. A
 * plan of references and nested records is built once for each record type; Settle uses it to
 * correct ids, go down into nested records and tell the owner whether to keep the record. Owners
 * drop records that are of no use, but transaction steps stay and are marked as seen.
 */
#include "logic/session/LostRows.h"

#include <unordered_map>

#include "data/References.h"
#include "logic/session/SavedReferences.h"
#include "model/config/game.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

namespace {

// The references in one type of record, and the fields with further records.
struct Plan {
  struct Reference {
    const SavedReference* saved;
    const FieldInfo* field;
    const Table<ProtoItem>* rows;
  };
  std::vector<Reference> references;
  std::vector<const FieldInfo*> records;
};

class LostRowsWalk {
 public:
  explicit LostRowsWalk(const MyProfileTO& profile) : profile(profile) {}

  // Returns false if the record is of no use any more.
  bool Settle(ProtoItem& record) {
    const Plan& plan = PlanOf(record.Type());
    bool isOfUse = true;
    // The &= does not stop at the first false, so the remaining references are settled too, which
    // matters for a transaction step that is kept.
    for (const Plan::Reference& reference : plan.references)
      isOfUse &= reference.field->kind == FieldKind::String
                     ? SettleIds<std::string>(record, reference)
                     : SettleIds<std::uint32_t>(record, reference);
    for (const FieldInfo* field : plan.records)
      SettleRecords(reinterpret_cast<char*>(&record) + field->offset, field->form);
    if (isOfUse) return true;
    auto* notice = As<model::BaseTransactionStepTO>(&record);
    if (notice) notice->seen = true;
    return notice != nullptr;
  }

 private:
  void SettleRecords(void* field, FieldForm form) {
    if (form == FieldForm::Single) {
      auto& record = *static_cast<AnyPtr*>(field);
      if (record && !Settle(*record.Get())) record = AnyPtr();
      return;
    }
    auto& records = *static_cast<AnyList*>(field);
    // Going backwards keeps the indexes valid: if record 1 of 0, 1, 2 is removed, record 2 moves
    // to index 1, but it has already been settled.
    for (std::size_t i = records.size(); i-- > 0;)
      if (!Settle(*records.Item(i).Get())) records.RemoveAt(i);
  }

  template <class Key> bool SettleIds(ProtoItem& record, const Plan::Reference& reference) const {
    const auto isLost = [&](const Key& id) { return IsSet(id) && !reference.rows->ById(id); };
    void* ids = reinterpret_cast<char*>(&record) + reference.field->offset;
    // A list just loses its lost ids, and even an empty result keeps the record.
    if (reference.field->form != FieldForm::Single) {
      std::erase_if(*static_cast<std::vector<Key>*>(ids), isLost);
      return true;
    }
    Key& id = *static_cast<Key*>(ids);
    if (!isLost(id)) return true;
    if constexpr (std::is_same_v<Key, std::uint32_t>)
      if (const auto replace = reference.saved->replacement) {
        const std::uint32_t other = replace(*profile.Root().GetDb<GameConfig>(), record);
        // A replacement of 0 leaves the old id in place, and the record is kept either way.
        if (other != 0) id = other;
        return true;
      }
    // The id is cleared in both cases; the answer only decides whether the record can live on
    // without it.
    id = Key();
    return reference.saved->answer == LostRow::Forgotten;
  }

  const Plan& PlanOf(const TypeInfo& type) {
    // Settle holds the returned plan while nested calls add others. This works because
    // unordered_map keeps references to its elements valid when it grows.
    auto [entry, isNew] = plans.try_emplace(&type);
    Plan& plan = entry->second;
    // A known type starts with a null part and skips the loop; a new one also collects the fields
    // of its base types.
    for (const TypeInfo* part = isNew ? &type : nullptr; part; part = part->base)
      for (const FieldInfo& field : part->fields) {
        if (field.kind == FieldKind::Item && IsSavedRecord(*field.item)) plan.records.push_back(&field);
        const SavedReference* saved = field.database ? FindSavedReference(*part, field) : nullptr;
        if (saved && saved->IsSettledFirst()) plan.references.push_back({saved, &field, &TableFor(profile, field)});
      }
    return plan;
  }

  const MyProfileTO& profile;
  std::unordered_map<const TypeInfo*, Plan> plans;
};

}  // namespace

void Cmd_SettleLostRows(MyProfileTO& profile) { LostRowsWalk(profile).Settle(profile); }

}  // namespace lumaro::logic
