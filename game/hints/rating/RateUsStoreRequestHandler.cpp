/*
 * Asks the app store for a review through a replaceable client, in two steps: request a token,
 * then launch the flow with it. The client and the flag that limits asking to one attempt are
 * shared by all handlers for the length of a run. Failures end in the log and are not reported to
 * the caller.
 */
#include "game/hints/rating/RateUsStoreRequestHandler.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"

namespace VidorudIvode {

namespace {

// Starts with the base client, which answers StoreNotFound, so without a platform client the
// attempt ends after the first step with a warning.
struct State {
    std::unique_ptr<ReviewClient> reviewManager = std::make_unique<ReviewClient>();
    bool wasReviewedThisSession = false;
};
engine::PerRun<State> state;

} // namespace

// Takes ownership and destroys the previous client. The new one must not be null, as AskForReview
// calls it unchecked, and no request should be running on the old one.
void RateUsStoreRequestHandler::SetReviewClient(std::unique_ptr<ReviewClient> client)
{
    state->reviewManager = std::move(client);
}

void RateUsStoreRequestHandler::TryAskForReview()
{
    // The flag is set before the request starts, so a call during a running request is turned away
    // too. A failed request also uses up the run's attempt.
    if (std::exchange(state->wasReviewedThisSession, true))
        return engine::LogInfo("Already reviewed this session");
    StartRoutine(AskForReview());
}

engine::Routine RateUsStoreRequestHandler::AskForReview()
{
    const ReviewClient::Token token = co_await state->reviewManager->RequestReviewFlow();
    if (token.error != ReviewErrorCode::NoError) {
        engine::LogWarning("In-app review request failed: {}", engine::NameOf(token.error));
        co_return;
    }
    // The token from the first step is handed on here. Errors of this step are logged as the
    // result, like a success.
    const ReviewErrorCode result = co_await state->reviewManager->LaunchReviewFlow(token.value);
    engine::LogInfo("Review flow finished with: {}", engine::NameOf(result));
}

} // namespace VidorudIvode
