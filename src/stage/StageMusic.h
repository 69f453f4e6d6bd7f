#pragma once

namespace StageMusic {

/// The battle music of the chosen stage, or that of the boss who is being fought.
void PlayBgAudioClip();
/// The boss music of the chosen stage: its second piece after the first one.
void PlayBossAudioClip();
/// Makes the music of the chosen stage, so that the fight needn't wait for it.
void PrepareStage();

} // namespace StageMusic
