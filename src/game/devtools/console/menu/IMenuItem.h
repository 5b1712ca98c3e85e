#pragma once

namespace lumaro {

enum class MenuItemType { Folder, Button, Toggle, Enum };

// One node of the console's menu tree. Pressing a node without a callback opens it as a folder.
class IMenuItem : public Object {
 public:
  std::string Name;  // the last part of its path
  Weak<IMenuItem> Parent;
  std::vector<Ref<IMenuItem>> Children;
  Callback<> ActivateCallback;
  Func<bool> GetValueCallback;  // returns whether the entry is shown as on; optional

  virtual MenuItemType ItemType() const = 0;
  virtual std::string GetRawLinkName() const { return Name; }           // used for sorting and in the canvas view
  virtual std::string GetLinkName() const { return GetRawLinkName(); }  // used in the immediate-mode view
  virtual bool HasCallback() const { return bool(ActivateCallback); }
  virtual void TriggerCallback() {
    if (ActivateCallback) ActivateCallback();
  }
};

}  // namespace lumaro
