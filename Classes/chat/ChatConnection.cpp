// The chat window's talk with its server: connecting, signing in, joining a channel, and what arrives there.

#include "actorkernel/actor/Actor.h"
#include "actorkernel/ws_net/Ws_Actor_Connecter.h"
#include "actorkernel/ws_net/Ws_Actor_Connecter_Event.h"
#include "bridge/VeskModuleManager.h"
#include "chat/ChatRules.h"
#include "chat/VeskChatPopup.h"
#include "chatadapter/Vesk_Client_Listener_Presenter.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "core/Stage.h"
#include "data/Terms.h"

using namespace vesk::parlo::connecter::events;
using namespace vesk::parlo::connecter::presenters;
using pelmo::kernel::actor::Actor;
using pelmo::plugins::ws_net::Ws_Actor_Connecter;
using pelmo::plugins::ws_net::events::Ws_Actor_Connecter_Event;
using vesk::parlo::connecter::models::Chat_Dto;
using vesk::parlo::connecter::models::Country_Code;

namespace
{
constexpr int kConnectSeconds = 10;
// Seconds by which the server's stamp may lie before the time noted here for the same line.
constexpr int kClockError = 2;
/// Among the server's refusals.
constexpr int kSignedOff = 2, kChannelFull = 3, kNoSuchChannel = 6;

boost::shared_ptr<Actor> newActor(const char* path)
{
    return pelmo::kernel::Kernel::get_instance()->new_object<Actor>(path);
}

/// The player's id at the provider whose account they play; the chat server knows all others by the device's.
std::string accountId()
{
    using enum SignInProvider;
    constexpr SignInProvider kKnown[] = {Facebook, Google, Amazon, Ysdk, Dmm};
    const SignInProvider chosen = moduleManager().chosen();
    const std::string& id = moduleManager().at(chosen).id;
    return id.empty() || std::ranges::find(kKnown, chosen) == std::end(kKnown) ? session().deviceId : id;
}

std::string ownChatName()
{
    return ownEmpireName() + "@(Lv" + std::to_string(ownLevel()) + ")";
}

Country_Code get_country_code()
{
    return Country_Code::of_language(session().languageIndex);
}
} // namespace

// `connecter` carries the link, `requests` sends over it, and `auth` holds the signed-in user,
// whose id tells whether a logout is meant for this player.
struct VeskChatPopup::Actors {
    boost::shared_ptr<Ws_Actor_Connecter> connecter;
    boost::shared_ptr<Auth> auth;
    boost::shared_ptr<Vesk_Client_Presenter> requests;
    std::vector<Room> raceRooms; // of the latest sign-in; a channel is an index here

    bool hasChannel(int channel) const { return channel >= 0 && channel < std::ssize(raceRooms); }
};

VeskChatPopup::VeskChatPopup() : Popup(tags::VeskChatPopup), mActors(std::make_unique<Actors>())
{
    initChat();
    setTargetRoomNum();
}

VeskChatPopup::~VeskChatPopup()
{
    // The kernel's actors outlive the window, so the link could stay open if it weren't closed
    // here.
    mActors->connecter->disconnect();
}

// Builds the actors and wires them: requests go out through the connecter, while the listener
// presenter, given the models and the requests, raises the events for what the server answers. So
// the three link states are heard from `connecter` and all else from `replies`.
void VeskChatPopup::initChat()
{
    Actors& actors = *mActors;
    actors.connecter = newActor("/sys/connecter")->add_component<Ws_Actor_Connecter>();
    actors.auth = newActor("/sys/models/auth")->add_component<Auth>();
    const auto rooms = newActor("/sys/models/rooms")->add_component<Rooms>();
    const auto roomUsers = newActor("/sys/models/room_users")->add_component<Room_Users>();
    const auto presenters = newActor("/sys/presenters/client_presenter");
    actors.requests = presenters->add_component<Vesk_Client_Presenter>();
    actors.requests->set_component(actors.connecter);
    const auto replies = presenters->add_component<Vesk_Client_Listener_Presenter>();
    replies->set_component(actors.auth, rooms, roomUsers, actors.requests);

    // The kernel keeps its actors beyond the window's life: a `Callback` is silent by then.
    const auto call = [this](void (VeskChatPopup::*handler)(Event&)) { return Callback<Event&>(this, handler); };
    using Status = Ws_Actor_Connecter_Event;
    actors.connecter->add_event_listener(Status::CONNECTED, call(&VeskChatPopup::on_res_connected));
    actors.connecter->add_event_listener(Status::DISCONNECTED, call(&VeskChatPopup::on_res_disconnected));
    actors.connecter->add_event_listener(Status::CONNECT_FAILED, call(&VeskChatPopup::on_connect_failed));
    replies->add_event_listener(Vesk_Res_Login::RES_LOGIN, call(&VeskChatPopup::on_res_login));
    replies->add_event_listener(generic::Notify_Logout::NOTIFY_LOGOUT, call(&VeskChatPopup::on_notify_logout));
    replies->add_event_listener(Vesk_Res_Error::RES_ERROR, call(&VeskChatPopup::on_res_error));
    replies->add_event_listener(Vesk_Res_Join_Room::RES_JOIN_ROOM, call(&VeskChatPopup::on_res_join_room));
    replies->add_event_listener(generic::Res_Leave_Room::RES_LEAVE_ROOM, call(&VeskChatPopup::on_res_leave_room));
    replies->add_event_listener(Vesk_Res_User_Chat::RES_USER_CHAT, call(&VeskChatPopup::on_res_user_chat));
    replies->add_event_listener(Vesk_Notify_User_Chat::NOTIFY_USER_CHAT, call(&VeskChatPopup::on_notify_user_chat));
}

void VeskChatPopup::setTargetRoomNum()
{
    mTargetChannel = firstChannel(session().serverId, session().languageIndex);
}

// --- Connecting ---

void VeskChatPopup::chat_connect()
{
    // A second call during an attempt would wipe the lines and replace `mWatch`, leaving the first
    // timer with nothing to cancel it.
    if (mActors->connecter->is_connecting())
        return;
    chat_remove_all();
    addSystemLine(term("chat_join_progress"));
    // The stage's timer, not the window's: the time-out also runs while the window is on no scene.
    mWatch = Callback<float>(&stage(), Callback<float>(this, &VeskChatPopup::watchConnecting));
    mainScheduler().everyFrame(mWatch);
    // Called once the watch is set, so that a failure reported from within `connect` would find
    // the timer to stop.
    mActors->connecter->connect(session().chatAddress, kConnectSeconds);
}

void VeskChatPopup::chat_disconnect()
{
    stopWatching();
    mActors->connecter->disconnect();
}

void VeskChatPopup::watchConnecting(float)
{
    mActors->connecter->update();
}

void VeskChatPopup::stopWatching()
{
    mainScheduler().cancel(std::exchange(mWatch, {}));
}

void VeskChatPopup::on_res_connected(Event&)
{
    stopWatching();
    mConnected = true;
    chat_login();
}

void VeskChatPopup::on_connect_failed(Event&)
{
    stopWatching();
    chat_remove_all();
    addSystemLine(term("chat_jon_fail"));
}

void VeskChatPopup::on_res_disconnected(Event&)
{
    mConnected = false;
    signedOut();
}

// --- Signing in ---

void VeskChatPopup::chat_login()
{
    mActors->requests->login(accountId(), ownChatName(), ownEmpireId(), store("login.key").text(), get_country_code(),
                             std::to_string(session().protocolVersion));
}

void VeskChatPopup::on_res_login(Event& event)
{
    const auto reply = event.as<Vesk_Res_Login>();
    mActors->raceRooms = *(ownRace() == 1 ? reply.get_empire1_rooms() : reply.get_empire2_rooms());
    mSignedIn = true;
    setChatUIEnabled(false);
    // With no rooms, the upper bound of the clamp below would be -1, under its lower bound, which
    // `std::clamp` doesn't allow. The player then stays signed in without a channel.
    if (mActors->raceRooms.empty())
        return;
    const int channels = std::min<int>(kChatChannels, std::ssize(mActors->raceRooms));
    // With three channels on offer, a wish for 5 becomes 2.
    mTargetChannel = std::clamp(mTargetChannel, 0, channels - 1);
    chat_join_room();
}

void VeskChatPopup::on_notify_logout(Event& event)
{
    const bool namesNobody = !event.get_data()->contains("user_id"); // then it is for who gets it
    // A logout of somebody else leaves this sign-in as it is.
    if (namesNobody || event.as<generic::Notify_Logout>().get_user_id() == mActors->auth->user->get_id()->get_text())
        signedOut();
}

void VeskChatPopup::on_res_error(Event& event)
{
    const int code = event.as<Vesk_Res_Error>().get_error_code();
    // A refused line is no longer waited for, but its text isn't taken out of the box, as
    // `wasHeard` isn't called.
    mUnheard.clear();
    chat_error_msg(Terms::getChatErrorMsg(code));
    if (code == kSignedOff) { // the next opening signs in again
        mSignedIn = mJoined = false;
        setChatUIEnabled(false);
    }
    // Comes after the sign-off, which makes `hasChannels` false. While a channel is still joined,
    // a refusal leaves the target alone.
    if (hasChannels() && !mJoined && (code == kChannelFull || code == kNoSuchChannel))
        channelRefused();
}

// --- Channels ---

void VeskChatPopup::chat_join_room()
{
    if (mActors->hasChannel(mTargetChannel))
        mActors->requests->join_room(mActors->raceRooms[mTargetChannel].get_id());
}

/// Joining goes on with the channel that was left for it, else with the next, once the player asks for it.
void VeskChatPopup::channelRefused()
{
    // Resetting it makes the way back a single try: if 4 is refused after leaving 1, the target is
    // 1; if 1 is refused as well, it is 2, and after the last channel it starts again at 0.
    const int left = std::exchange(mCurrentChannel, -1);
    if (mActors->hasChannel(left) && left != mTargetChannel)
        mTargetChannel = left;
    else
        mTargetChannel = (mTargetChannel + 1) % std::min<int>(kChatChannels, std::ssize(mActors->raceRooms));
    setTitle(mChannelButton, term("chat_channel"));
}

bool VeskChatPopup::hasChannels() const
{
    return mSignedIn && !mActors->raceRooms.empty();
}

// Goes on from the stage that the connection has reached. Each stage leads to the next through its
// reply, so after connecting or signing in, the join comes from `on_res_login`, which reads the
// target noted here.
void VeskChatPopup::chat_change_room(int channel)
{
    if (channel == joinedChannel() || !mActors->hasChannel(channel))
        return;
    mTargetChannel = channel;
    if (!mConnected)
        return chat_connect();
    if (!mSignedIn)
        return chat_login();
    // The leave goes out before the join, and neither waits for a reply. `mCurrentChannel` is
    // kept, so a refusal can lead back to it.
    if (mJoined)
        mActors->requests->leave_room();
    chat_join_room();
}

void VeskChatPopup::on_res_join_room(Event& event)
{
    const auto reply = event.as<Vesk_Res_Join_Room>();
    mCurrentChannel = mTargetChannel;
    mJoined = true;
    rememberChannel(session().serverId, mCurrentChannel);
    // Adding this to the steady clock gives the server's time: at 1000 there and 400 here it is
    // 600, so 460 here means 1060.
    mClockAhead = reply.get_current_timestamp() - steadySeconds();
    stage().scheduleChatTime(kClockStep);

    // The history comes with the join, so lines from before would show twice or mix with those of
    // another channel.
    chat_remove_all();
    const std::string channel = term("chat_channel") + " " + channelName(mCurrentChannel);
    addSystemLine(filled(term("chat_join_success"), {{"{{channel}}", channel}}));
    setChatUIEnabled(true);
    updateData();

    // Last, so that a malformed notice or history costs only itself.
    if (const std::string notice = reply.get_notice(); !notice.empty())
        chat_add_msg(kChatNoticeId, term("chat_notice"), notice, 0);
    const Chat_List history = reply.get_last_chats();
    for (const Chat_Dto& chat : *history) {
        addUserLine(chat.user_empire_id, chat.user_name, chat.user_message, chat.timestamp);
        // Compares by value even if just one side is signed; with `==`, a signed -1 would equal
        // the largest unsigned id.
        const bool isOwn = std::cmp_equal(chat.user_empire_id, store("login.empire_id").id());
        // A line noted at 100 is matched by a stamp of 98 or later, while one of 97 is taken for
        // an older line with the same words.
        if (isOwn && chat.user_message == mUnheard && chat.timestamp + kClockError >= mUnheardSince)
            wasHeard(); // only the echo was lost
    }
    // What the history doesn't hold is given up; its text isn't removed from the box.
    mUnheard.clear();
    mTickerBoard();
}

// --- Lines ---

void VeskChatPopup::chat_send(const std::string& text)
{
    // Noted before the request, so that an answer finds it. `text` has to be as `cutChatMessage`
    // leaves it, since `wasHeard` compares it with the cut text of the box.
    mUnheard = text;
    mUnheardSince = chatClock();
    mActors->requests->user_chat(text);
}

/// Whatever the player has written since stays in the box.
void VeskChatPopup::wasHeard()
{
    if (mEditBox && cutChatMessage(mEditBox->text()) == mUnheard)
        mEditBox->setText("");
    mUnheard.clear();
}

void VeskChatPopup::on_res_leave_room(Event&)
{
    mJoined = false;
    setChatUIEnabled(false);
}

void VeskChatPopup::on_res_user_chat(Event& event)
{
    // The line is then shown from the reply itself, read as a notice, so both have to carry the
    // same fields.
    wasHeard();
    on_notify_user_chat(event);
}

void VeskChatPopup::on_notify_user_chat(Event& event)
{
    const auto line = event.as<Vesk_Notify_User_Chat>();
    addUserLine(line.get_empire_id(), line.get_user_name(), line.get_user_message(), line.get_timestamp());
    mTickerBoard();
}

// Takes lines from the history and live ones alike, and drops one with a bad id silently. The
// range check comes before the cast, since an id above the `int64_t` range would turn negative.
void VeskChatPopup::addUserLine(unsigned long long empireId, const std::string& name, const std::string& text,
                                int timestamp)
{
    // Any other id would pass for a notice or for the client's own words.
    if (empireId > 0 && std::in_range<int64_t>(empireId))
        chat_add_msg(static_cast<int64_t>(empireId), name, text, timestamp);
}
