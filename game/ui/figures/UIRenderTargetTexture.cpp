/*
 * Hands the scene's texture to the picture whenever the two differ.
 */
#include "game/ui/figures/UIRenderTargetTexture.h"

void UIRenderTargetTexture::frame() {
    if (Tex && RTSO && Tex->texture() != RTSO->GetRenderTexture()) Tex->setTexture(RTSO->GetRenderTexture());
}
