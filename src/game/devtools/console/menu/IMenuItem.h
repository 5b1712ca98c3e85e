#pragma once

namespace lumaro {

enum class MenuItemType { Folder, Button, Toggle, Enum };

// One node of the console's menu tree. A node without a callback opens as a folder when it is pressed.
class IMenuItem : public Object {
 public:
  std::string Name;  // the last part of its path
  Weak<IMenuItem> Parent;
  std::vector<Ref<IMenuItem>> Children;
  Callback<> ActivateCallback;
  Func<bool> GetValueCallback;  // whether it is shown as on; may be missing

  virtual MenuItemType ItemType() const = 0;
  virtual std::string GetRawLinkName() const { return Name; }           // for sorting, and for the canvas view
  virtual std::string GetLinkName() const { return GetRawLinkName(); }  // for the immediate-mode view
  virtual bool HasCallback() const { return bool(ActivateCallback); }
  virtual void TriggerCallback() {
    if (ActivateCallback) ActivateCallback();
  }
};

}  // namespace lumaro
