// Requests to a part of the program whose class the caller doesn't know, for example from a window to the
// game mode. A request has a number, and the types of its receiver, its arguments and its result. Calls to
// another receiver or with other arguments don't compile, and neither do answers with other types.
//
//     inline constexpr Request<void, int /*npc*/, std::string /*text*/> kModeEnterText{165};
//     Ask(kModeEnterText, npcId, text);  // Sends the request (shell/mode_mgr.h).
//     void EnterText(CGameMode&, int npc, const std::string& text);  // Answers it.
//     On<kModeEnterText, EnterText>  // Connects the two. This is a row in the mode's table.
#pragma once

#include <algorithm>
#include <any>
#include <functional>
#include <span>
#include <tuple>
#include <type_traits>
#include <utility>

template <typename Receiver, typename Result, typename... Args>
struct RequestTo {
    int number;
};

class CMode;

// A request to the current mode.
template <typename Result, typename... Args>
using Request = RequestTo<CMode, Result, Args...>;

// A request that is being answered, with copies of its arguments, and its result.
class RequestCall {
public:
    template <typename Receiver, typename Result, typename... Args>
    explicit RequestCall(RequestTo<Receiver, Result, Args...> request, std::type_identity_t<Args>... args)
        : m_number(request.number), m_args(std::tuple<Args...>(std::move(args)...)) {}

    int Number() const { return m_number; }
    template <typename Receiver, typename Result, typename... Args>
    bool Is(RequestTo<Receiver, Result, Args...> request) const {
        return request.number == m_number;
    }
    const std::any& Args() const { return m_args; }
    // Returns the arguments as a tuple. Only call this if `Is` returns true for the request.
    template <typename Receiver, typename Result, typename... Args>
    const std::tuple<Args...>& ArgsOf(RequestTo<Receiver, Result, Args...>) const {
        return std::any_cast<const std::tuple<Args...>&>(m_args);
    }
    // If this is a call of `request`, answers it with the function and returns true.
    template <typename Receiver, typename Result, typename... Args, typename Function>
    bool Answer(RequestTo<Receiver, Result, Args...> request, Function&& function) {
        if (!Is(request)) return false;
        if constexpr (std::is_void_v<Result>)
            std::apply(function, ArgsOf(request));
        else
            m_result = Result(std::apply(function, ArgsOf(request)));
        return true;
    }
    // Does the same with a member function: `call.Answer(kNpcSays, this, &UISayDialogWnd::Say)`.
    template <typename Receiver, typename Result, typename... Args, typename Object, typename Member>
    bool Answer(RequestTo<Receiver, Result, Args...> request, Object* object, Member member) {
        return Answer(request, std::bind_front(member, object));
    }
    // Returns the result. If nobody has answered, that is zero or an empty value.
    template <typename Receiver, typename Result, typename... Args>
    Result ResultOf(RequestTo<Receiver, Result, Args...>) const {
        if constexpr (!std::is_void_v<Result>) {
            const auto* result = std::any_cast<Result>(&m_result);
            return result == nullptr ? Result{} : *result;
        }
    }

private:
    int m_number;
    std::any m_args, m_result;
};

// A request that a mode answers, and the function for it.
template <typename Mode>
struct RequestRow {
    int number;
    void (*answer)(Mode&, RequestCall&);
};

template <auto request, auto function>
struct RequestBinding {
    template <typename Mode>
    constexpr operator RequestRow<Mode>() const {
        return {request.number, [](Mode& mode, RequestCall& call) {
                    call.Answer(request, [&mode](const auto&... args) {
                        return std::invoke(function, mode, args...);
                    });
                }};
    }
};
// Makes a row of a mode's table, for example `On<kModeEnterText, EnterText>`. The function is a member of the
// mode, or gets the mode as its first argument.
template <auto request, auto function>
inline constexpr RequestBinding<request, function> On;

// Returns false if no row has this request.
template <typename Mode>
bool AnswerFromTable(std::span<const RequestRow<Mode>> rows, Mode& mode, RequestCall& call) {
    const auto row = std::ranges::find(rows, call.Number(), &RequestRow<Mode>::number);
    if (row == rows.end()) return false;
    row->answer(mode, call);
    return true;
}
