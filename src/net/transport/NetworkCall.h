#pragma once
#include "net/transport/Frames.h"

namespace lumaro::net {

class QVNetwork;

enum class NetworkCallStatus { Queued, Sent, Received, Cancelled };
enum class NetworkCallCancelledReason {
  Unknown,
  DisconnectedBeforeSent,
  DisconnectedBeforeReceivedReply,
  DisconnectedBeforeProcessedReply,
  ApplicationRequestedCancellation
};

// Who hears how a call has ended: one of the two, once.
struct NetworkResponseListener {
  Callback<const NetworkResponse&> OnNetworkResponse{};
  Callback<NetworkCallCancelledReason> OnCancelled{};
};

// One message on its way to the gateway and back. The transport moves it on; its sender may look at it and cancel it.
class NetworkCall final : public Object {
 public:
  NetworkCall(NetworkRequest message, NetworkResponseListener listener, Weak<QVNetwork> network,
              DateTime retryExpiryTime);
  static Ref<NetworkCall> Mocked();  // of a session without a server: answered before it was sent

  NetworkCallStatus Status() const { return status; }
  NetworkCallCancelledReason CancelledReason() const { return cancelledReason; }
  TimeSpan RTT() const { return receiveTime - sendTime; }
  const std::string& GetTokenName() const { return message.header->tokenid; }
  // One that has left cannot be called back: its answer is dropped when it comes.
  void Cancel(NetworkCallCancelledReason reason = NetworkCallCancelledReason::ApplicationRequestedCancellation);

 private:
  friend class QVNetwork;
  const std::string& Service() const { return message.header->service; }
  Bytes PrepareToSend(DateTime now, TimeSpan timeout, bool useCompression);
  void ProcessResponse(const NetworkResponse& response, DateTime now);

  NetworkRequest message;
  NetworkResponseListener responseListener;
  Weak<QVNetwork> network;
  NetworkCallStatus status = NetworkCallStatus::Queued;
  NetworkCallCancelledReason cancelledReason = NetworkCallCancelledReason::Unknown;
  DateTime retryExpiryTime;  // not sent after this
  DateTime expiryTime;       // the answer is due by this
  DateTime sendTime, receiveTime;
};

}  // namespace lumaro::net
