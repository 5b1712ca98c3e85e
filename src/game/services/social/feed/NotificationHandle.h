#pragma once
#include "model/common.notification.model.fwd.h"
#include "model/common.notification.model.h"

namespace lumaro {

// What the game does about one push of the server. A handle may stay afterwards, as an entry of the feed.
class INotificationHandle : public Object {
 public:
  // Not live: it happened before this session, and comes from its topic's history.
  virtual void OnAdded(const Ptr<common::notification::model::Notification>& notification, bool isLive) = 0;
  virtual int GetNumUnseenItems() const { return 0; }
};

template <class TNotificationTO>
class BaseNotificationHandle : public INotificationHandle {
 public:
  void OnAdded(const Ptr<common::notification::model::Notification>& notification, bool isLive) final {
    notificationTO = As<TNotificationTO>(notification.get());
    if (!notificationTO)
      throw Error(Concat("Expecting notification TO type: ", TNotificationTO::info.name, " but received another."));
    OnAdded();
    if (isLive) OnAddedLive();
    else OnAddedHistoric();
  }
  TNotificationTO& NotificationTO() const { return *notificationTO; }
  DateTime TimeStamp() const { return notificationTO->timestamp(); }

 protected:
  virtual void OnAdded() {}
  virtual void OnAddedLive() {}
  virtual void OnAddedHistoric() {}

 private:
  Ptr<TNotificationTO> notificationTO;
};

}  // namespace lumaro
