#pragma once

namespace velumen::sample {

/// Lets the sample world answer `Service<BuiltIn>()`: the pictures of sample/look, but for those of its
/// asked.txt, in the language of the moment, effects and the title's music by name ("tap_se"),
/// "title_voice_1" to "title_voice_21", the text tables, and "Other/ngword_name". It costs nothing until
/// something is asked for.
void FillBuiltIn();

/// For tests that look at no picture: each has its measures, but nothing is drawn. After `FillBuiltIn`.
void LeavePicturesClear();

/// For playing: a picture that has never been drawn appears a moment later, and no frame stands still for it.
void PaintBesideTheFrames();

}  // namespace velumen::sample
