// The commands of the notification service. If a poll fails, the session ends. All other failures are only logged.
#pragma once
#include "game/services/notifications/NotificationRecords.h"
#include "model/common.notification.commands.h"
#include "model/vantor.commands/session.h"
#include "net/batching/RpcCommand.h"

namespace lumaro {

class NotificationTopic;

namespace notifications {

using namespace common::notification::commands;
using common::notification::model::PlatformNotificationPref;
using common::notification::model::TextReplacement;
using common::notification::model::TopicPoll;

template <class ReqType, RpcType kType>
class AbstractNotificationsServiceAudit : public net::AbstractAuditCommand<ReqType> {
 public:
  int RpcTypeCode() const final { return static_cast<int>(kType); }
};

template <class ReqType, class RespType, RpcType kType>
class AbstractNotificationsServiceRpc : public net::AbstractRpcCommand<ReqType, RespType> {
 public:
  int RpcTypeCode() const final { return static_cast<int>(kType); }

 private:
  void HandleMocked() final { this->HandleResponse(New<RespType>()); }
};

// ---- Topics

class SubscribeCommand final : public AbstractNotificationsServiceRpc<SubscribeReq, SubscribeResp, RpcType::Subscribe> {
 public:
  SubscribeCommand(Ref<NotificationTopic> topic, DateTime historyFrom)
      : topic(std::move(topic)), historyFrom(historyFrom) {}

 private:
  void PopulateRequest(SubscribeReq& request) override;
  void HandleResponse(Ptr<SubscribeResp> answer) override;
  void HandleError(const net::RpcError& error) override;
  void HandleCancelled() override;
  const Ref<NotificationTopic> topic;
  const DateTime historyFrom;
};

class UnsubscribeCommand final : public AbstractNotificationsServiceAudit<Unsubscribe, RpcType::Unsubscribe> {
 public:
  explicit UnsubscribeCommand(std::string topicId) : topicId(std::move(topicId)) {}

 private:
  void PopulateRequest(Unsubscribe& request) override;
  void HandleError(const net::RpcError& error) override;
  const std::string topicId;
};

class SendNotificationCommand final
    : public AbstractNotificationsServiceAudit<SendNotification, RpcType::SendNotification> {
 public:
  SendNotificationCommand(std::string topicId, Ptr<Notification> notification)
      : topicId(std::move(topicId)), notification(std::move(notification)) {}

 private:
  void PopulateRequest(SendNotification& request) override;
  void HandleError(const net::RpcError& error) override;
  const std::string topicId;
  const Ptr<Notification> notification;
};

Ptr<TopicPoll> MakeTopicPoll(std::string topicId, DateTime from, DateTime until, int fetchSize);

// Calls the callback once with all topics of the answer, even if there are none.
class PollNotificationsCommand final : public AbstractNotificationsServiceRpc<PollReq, PollResp, RpcType::Poll> {
 public:
  PollNotificationsCommand(List<TopicPoll> topicPolls, Callback<const List<TopicNotifications>&> callback)
      : topicPolls(std::move(topicPolls)), callback(std::move(callback)) {}

 private:
  void PopulateRequest(PollReq& request) override;
  void HandleResponse(Ptr<PollResp> answer) override;
  const List<TopicPoll> topicPolls;
  const Callback<const List<TopicNotifications>&> callback;
};

// Requests one period of one topic. The callback is called for each topic in the answer.
class PollTopicCommand final : public AbstractNotificationsServiceRpc<PollReq, PollResp, RpcType::Poll> {
 public:
  PollTopicCommand(Callback<const TopicNotifications&> callback, std::string topicId, DateTime from, DateTime until,
                   int maxFetch)
      : callback(std::move(callback)), poll(MakeTopicPoll(std::move(topicId), from, until, maxFetch)) {}

 private:
  void PopulateRequest(PollReq& request) override;
  void HandleResponse(Ptr<PollResp> answer) override;
  const Callback<const TopicNotifications&> callback;
  const Ptr<TopicPoll> poll;
};

// ---- Push notifications for phones

class RegisterPlatformTokenCommand final
    : public AbstractNotificationsServiceAudit<RegisterPlatformToken, RpcType::RegisterPlatformToken> {
 public:
  explicit RegisterPlatformTokenCommand(std::string deviceToken) : deviceToken(std::move(deviceToken)) {}

 private:
  void PopulateRequest(RegisterPlatformToken& request) override;
  void HandleError(const net::RpcError& error) override;
  const std::string deviceToken;
};

class SendPlatformNotificationCommand final
    : public AbstractNotificationsServiceAudit<SendPlatformNotification, RpcType::SendPlatformNotification> {
 public:
  SendPlatformNotificationCommand(std::string clide, std::string templateId, List<TextReplacement> replacements)
      : clide(std::move(clide)), templateId(std::move(templateId)), replacements(std::move(replacements)) {}

 private:
  void PopulateRequest(SendPlatformNotification& request) override;
  void HandleError(const net::RpcError& error) override;
  const std::string clide, templateId;  // the receiver and the notification
  const List<TextReplacement> replacements;
};

class GetPlatformNotificationPrefsCommand final
    : public AbstractNotificationsServiceRpc<
          GetPlatformNotificationPreferencesReq, GetPlatformNotificationPreferencesResp,
          RpcType::GetPlatformNotificationPrefs> {
 public:
  Ptr<PlatformNotificationPref> prefs = New<PlatformNotificationPref>();  // empty if the server has none

 private:
  void PopulateRequest(GetPlatformNotificationPreferencesReq&) override {}
  void HandleResponse(Ptr<GetPlatformNotificationPreferencesResp> answer) override;
  void HandleError(const net::RpcError& error) override;
};

class SetPlatformNotificationPrefsCommand final
    : public AbstractNotificationsServiceAudit<
          SetPlatformNotificationPreferences, RpcType::SetPlatformNotificationPrefs> {
 public:
  explicit SetPlatformNotificationPrefsCommand(Ptr<PlatformNotificationPref> prefs) : prefs(std::move(prefs)) {}

 private:
  void PopulateRequest(SetPlatformNotificationPreferences& request) override { request.preferences = prefs; }
  void HandleError(const net::RpcError& error) override;
  const Ptr<PlatformNotificationPref> prefs;
};

}  // namespace notifications

}  // namespace lumaro
