export interface Size {
  width: number;
  height: number;
}

/** How a picture lies in the viewer: enlarged around the middle, then moved. */
export type Zoom = {
  scale: number;
  x: number;
  y: number;
};

export const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
const LARGEST = 6;

/** Zooms by a factor and keeps what lies under the fingers there. The point counts from the middle. */
export function zoomAt(zoom: Zoom, factor: number, pointX: number, pointY: number): Zoom {
  "worklet";
  const scale = Math.min(Math.max(zoom.scale * factor, 1), LARGEST);
  const grown = scale / zoom.scale;
  return { scale, x: pointX - (pointX - zoom.x) * grown, y: pointY - (pointY - zoom.y) * grown };
}

/** No edge of the picture comes further in than it must. */
export function keepInside({ scale, x, y }: Zoom, picture: Size, frame: Size): Zoom {
  "worklet";
  const fit = Math.min(frame.width / picture.width, frame.height / picture.height) * scale;
  const spareX = Math.max(0, picture.width * fit - frame.width) / 2;
  const spareY = Math.max(0, picture.height * fit - frame.height) / 2;
  return {
    scale,
    x: Math.min(Math.max(x, -spareX), spareX),
    y: Math.min(Math.max(y, -spareY), spareY),
  };
}
