/*
 * Declares the view that the announcement screen copies for the chosen entry.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"

class OshiraseInformation;

// One announcement in full: title, date, picture and text.
class UIOshiraseCaption : public engine::Component {
  public:
    void Show(const OshiraseInformation& info);

  private:
    // Started by Show if there is a picture but no usable size for it.
    engine::Routine<> TakePictureSize();

    engine::Ref<engine::Label> Caption, TimeLabel, Info;
    engine::Ref<engine::Picture> Tex;

    FIELDS(UIOshiraseCaption, engine::Component, Caption, TimeLabel, Info, Tex)
};
