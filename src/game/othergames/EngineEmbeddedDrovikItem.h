#pragma once
#include "core/logging/ExceptionType.h"
#include "data/DrovikJson.h"
#include "engine/app/EngineLog.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A component whose template contains a record as JSON text.
class AbstractEngineEmbeddedDrovikItem : public Component {
 public:
  // Called when the text cannot be read. It returns a replacement. Without this function a warning is logged and the
  // record is null.
  static inline Static<Func<Ptr<DrovikItem>, const TypeInfo&, std::exception_ptr>> JsonDeserializeFailedHandle;
  std::string JsonBlob;  // empty: no record

  virtual Ptr<DrovikItem> Item() = 0;
  virtual void SetItem(const Ptr<DrovikItem>& item) = 0;  // a record of another type is replaced by null
  virtual const TypeInfo& ItemBaseType() const = 0;
  virtual void LoadFromJsonBlob() = 0;
  virtual void SaveToJsonBlob(const Ptr<DrovikItem>& item) {
    SetItem(item);
    JsonBlob = item ? DrovikJson::Serialize(*item) : "";
  }

  using Authored = Fields<Component, &AbstractEngineEmbeddedDrovikItem::JsonBlob>;
};

template <class BaseType>
class EngineEmbeddedDrovikItem : public AbstractEngineEmbeddedDrovikItem {
 public:
  // The text is read at the first use. After a failure it is read again at the next use.
  const Ptr<BaseType>& TypedItem() {
    if (typedItem || JsonBlob.empty()) return typedItem;
    try {
      LoadFromJsonBlob();
    } catch (const std::exception&) {
      const std::exception_ptr error = std::current_exception();
      if (*JsonDeserializeFailedHandle) SetItem((*JsonDeserializeFailedHandle)(ItemBaseType(), error));
      else
        EngineLog::Write(
            EngineLogKind::Warning, Concat("Failed to deserialize ", JsonBlob, " --Error:", FullTextOf(error)));
    }
    return typedItem;
  }

  Ptr<DrovikItem> Item() override { return TypedItem().get(); }
  void SetItem(const Ptr<DrovikItem>& item) override { typedItem = As<BaseType>(item); }
  const TypeInfo& ItemBaseType() const override { return BaseType::info; }
  void LoadFromJsonBlob() override {
    typedItem = JsonBlob.empty() ? nullptr : DrovikJson::Deserialize<BaseType>(JsonBlob);
  }

  using Authored = Fields<AbstractEngineEmbeddedDrovikItem>;

 private:
  Ptr<BaseType> typedItem;
};

}  // namespace lumaro
